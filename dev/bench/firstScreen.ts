/*
 * Compares the start of the app with that of a bare page, by the time until the first screen is
 * ready and by the size of the scripts loaded until then. A watcher placed in the page before its
 * own scripts reports both numbers through the console, where the measuring side waits for them.
 * `start` and `bundle` draw on the same samples, which whichever runs first has taken. `bundle`
 * also reads the weights that each build leaves behind, to name what adds most to the app.
 */
import fs from 'node:fs'
import path from 'node:path'
import type { Page } from '@playwright/test'
import { buildWeb } from '@dev/bundler/buildWeb'
import { compare, median, printFigure } from './compare'

/** The first screen counts as interactive once it has something to press. */
const APP_READY = '[role="button"], [role="tab"]'
const BARE_READY = '[data-testid="bare-text"]'

interface Start {
  /**
   * Counted from the start of the navigation, so loading the page is included.
   */
  milliseconds: number
  /**
   * The size of the scripts as they were sent, before any decompression.
   */
  scriptBytes: number
}

/** Runs in the page before its own scripts. */
function watchStart(selector: string) {
  // Disconnecting at the first match keeps later changes of the page from sending a second report.
  const observer = new MutationObserver(() => {
    if (!document.querySelector(selector)) return
    observer.disconnect()
    const scriptBytes = (performance.getEntriesByType('resource') as PerformanceResourceTiming[])
      .filter(({ name }) => name.endsWith('.js'))
      .reduce((total, { encodedBodySize }) => total + encodedBodySize, 0)
    requestAnimationFrame(() => console.info({ milliseconds: performance.now(), scriptBytes }))
  })
  // Watches the document itself, because there is no body yet when this runs.
  observer.observe(document, { childList: true, subtree: true })
}

const startUntil = (selector: string) => async (page: Page) => {
  // The watcher and the listener must both be in place before `goto`, or a quick start could be
  // missed. The first `console.info` is taken for the report, so neither page may write one of its
  // own before it.
  await page.addInitScript(watchStart, selector)
  // Waiting inside the page would have it run Playwright's own large script during the start.
  const report = page.waitForEvent('console', (message) => message.type() === 'info')
  await page.goto('/')
  return (await (await report).args()[0]?.jsonValue()) as Start
}

/**
 * Holds the promise rather than its result, so that a second caller shares a measurement that is
 * still running.
 */
let samples: ReturnType<typeof compare<Start>> | undefined

async function medians(key: keyof Start) {
  samples ??= compare(
    { entry: 'app', measure: startUntil(APP_READY) },
    { entry: 'bare', measure: startUntil(BARE_READY) },
    // Startup is short, so single measurements vary widely.
    { rounds: 21 },
  )
  const { app, bare } = await samples
  // Each figure gets its own median, so time and size may come from different rounds.
  return { app: median(app.map((one) => one[key])), bare: median(bare.map((one) => one[key])) }
}

const inKB = (bytes: number) => `${Math.round(bytes / 1000)} KB`

export async function start() {
  const { app, bare } = await medians('milliseconds')
  const figure = `${(app / bare).toFixed(2)} (${app.toFixed()} ms against ${bare.toFixed()} ms)`
  printFigure('start', figure, 'under 1.3', app / bare < 1.3)
}

export async function bundle() {
  const { app, bare } = await medians('scriptBytes')
  const sizes = `${inKB(app)} against ${inKB(bare)}, ${inKB(app - bare)} above`
  printFigure(
    'bundle',
    `${(app / bare).toFixed(2)} (${sizes})`,
    'at most 100 KB above',
    app - bare <= 100_000,
  )
  console.log(`         most added to the first script, uncompressed: ${await heaviestAdditions()}`)
}

async function heaviestAdditions() {
  const added = new Map<string, number>()
  // What both builds contain cancels out: a package of 130 KB in each ends at 0, and one that only
  // the app has keeps its full size.
  for (const [entry, sign] of [
    ['app', 1],
    ['bare', -1],
  ] as const) {
    const report = path.join(await buildWeb(entry, { shaken: true }), 'weights.json')
    const weights = JSON.parse(fs.readFileSync(report, 'utf8')) as Record<string, number>
    for (const [file, size] of Object.entries(weights)) {
      const packageName = /.*node_modules\/((@[^/]+\/)?[^/]+)/.exec(file)?.[1]
      const owner = packageName ?? file.split('/').slice(0, 2).join('/')
      added.set(owner, (added.get(owner) ?? 0) + sign * size)
    }
  }
  const heaviest = [...added].sort((a, b) => b[1] - a[1]).slice(0, 8)
  return heaviest.map(([owner, size]) => `${owner} ${inKB(size)}`).join(', ')
}
