import { spawnSync } from 'node:child_process'
import fs from 'node:fs'
import path from 'node:path'
import type { BrowserContextOptions, LaunchOptions } from '@playwright/test'

const COMMANDS = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']
const USUAL_PLACES = [
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
]

export const PHONE = {
  viewport: { width: 390, height: 844 },
  hasTouch: true,
  locale: 'en-US',
} satisfies BrowserContextOptions

function findChromium() {
  const folders = (process.env.PATH ?? '').split(path.delimiter)
  const onPath = COMMANDS.flatMap((name) => folders.map((folder) => path.join(folder, name)))
  const { CHROMIUM_PATH } = process.env
  return (CHROMIUM_PATH ? [CHROMIUM_PATH] : [...onPath, ...USUAL_PLACES]).find(fs.existsSync)
}

function installChromium() {
  if (process.platform !== 'linux' || process.env.CHROMIUM_PATH) return undefined
  console.log('Chromium is missing; trying to install it with apt-get…')
  const script =
    'apt-get update -qq && DEBIAN_FRONTEND=noninteractive apt-get install -qqy chromium'
  if (process.getuid?.() === 0) spawnSync('sh', ['-c', script])
  else spawnSync('sudo', ['--non-interactive', 'sh', '-c', script])
  return findChromium()
}

export function ensureChromium() {
  const found = findChromium() ?? installChromium()
  if (found) return found
  throw new Error('Chromium was not found: install it or Chrome, or set CHROMIUM_PATH to its file.')
}

/** Builds call the local services on their default port; this browser remaps it to another. */
export function chromiumOptions(servicesPort: number): LaunchOptions {
  return {
    executablePath: ensureChromium(),
    args: [`--host-resolver-rules=MAP 127.0.0.1:4010 127.0.0.1:${servicesPort}`, '--disable-quic'],
  }
}
