import { escapeHtml } from '../http/escapeHtml'

export const page = (title: string, markup: string) => `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${escapeHtml(title)}</title>
<style>
  body { margin: 0; background: #0b333c; color: #fff; font: 17px/1.5 system-ui, sans-serif }
  main { max-width: 420px; margin: auto; padding: 32px 24px }
  h1 { line-height: 1.2 }
  img { width: 100%; border-radius: 12px }
  button { width: 100%; margin-top: 12px; padding: 12px; border: 2px solid #f89920;
    border-radius: 26px; background: #f89920; color: #08242b; font: inherit; font-weight: 600;
    cursor: pointer }
  button.quiet { border-color: #ffffff55; background: none; color: inherit }
</style>
<main><h1>${escapeHtml(title)}</h1>${markup}</main>
</html>`
