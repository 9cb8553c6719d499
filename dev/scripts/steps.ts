import fs from 'node:fs'
import path from 'node:path'
import { buildWeb } from '@dev/bundler/buildWeb'
import { ensureChromium } from '@dev/journeys/support/chromium'
import { ROOT, run, type RunResult } from './run'

export interface Outcome {
  passed: number
  failed: number
  /** Shown when something failed. */
  output: string
}

export type Step = () => Promise<Outcome>

const asOneCheck = ({ ok, output }: RunResult): Outcome => ({
  passed: ok ? 1 : 0,
  failed: ok ? 0 : 1,
  output,
})

/**
 * Runs a test runner that writes a JSON report. A failing exit code fails the step, whatever the
 * report's counts say.
 */
async function counted<Report>(
  start: (reportFile: string) => Promise<RunResult>,
  count: (report: Report) => { passed: number; failed: number },
): Promise<Outcome> {
  const folder = fs.mkdtempSync(path.join(ROOT, '.cache/report-'))
  const file = path.join(folder, 'report.json')
  const { ok, output } = await start(file)
  const { passed, failed } = fs.existsSync(file)
    ? count(JSON.parse(fs.readFileSync(file, 'utf8')) as Report)
    : { passed: 0, failed: 0 }
  fs.rmSync(folder, { recursive: true })
  return { passed, failed: ok ? failed : Math.max(failed, 1), output }
}

export function runJest(args: string[]) {
  return counted<Record<'numPassedTests' | 'numFailedTests' | 'numRuntimeErrorTestSuites', number>>(
    // Silent, because the warnings that React logs in passing tests would bury a failure.
    (file) =>
      run('jest', ['--silent', '--json', `--outputFile=${file}`, '--maxWorkers=50%', ...args]),
    (report) => ({
      passed: report.numPassedTests,
      failed: report.numFailedTests + report.numRuntimeErrorTestSuites,
    }),
  )
}

/**
 * A test that fails is tried once more, since a busy machine upsets some. One that passes only then is
 * named, so that nobody overlooks it.
 */
async function runPlaywright(args: string[], env?: Record<string, string>) {
  const outcome = await counted<{
    stats: Record<'expected' | 'flaky' | 'unexpected', number>
  }>(
    (file) =>
      run('playwright', ['test', '--retries=1', '--reporter=list,json', ...args], {
        env: { ...env, PLAYWRIGHT_JSON_OUTPUT_FILE: file },
      }),
    ({ stats }) => ({ passed: stats.expected + stats.flaky, failed: stats.unexpected }),
  )
  const [flaky] = /^ +\d+ flaky\n(?: {4}.+\n)+/m.exec(outcome.output) ?? []
  if (flaky) console.log(`Passed only when tried again:\n${flaky.trimEnd()}`)
  return outcome
}

let shippedBuild: Promise<string> | undefined
const buildAsShipped = () => (shippedBuild ??= buildWeb('app', { shaken: true }))

export const steps = {
  types: () => run('tsc', ['--noEmit']).then(asOneCheck),

  // Without a cache: a typed rule's verdict on one file changes with the files it imports.
  lint: () => run('eslint', ['--max-warnings=0', '.']).then(asOneCheck),

  format: () =>
    run('prettier', ['--check', '--cache', '--cache-location=.cache/prettier', '.']).then(
      asOneCheck,
    ),

  unit: () => runJest([]),

  web: () => buildAsShipped().then(() => asOneCheck({ ok: true, output: '' })),

  // Exports bytecode, which shows that Hermes compiles the code.
  android: () =>
    run('expo', ['export', '-p', 'android', '--output-dir', '.cache/android']).then(asOneCheck),

  async phones() {
    const outcome = await runPlaywright(['--config=dev/phones'])
    const pictures = "Pictures of the failed walks' screens are in .cache/phones."
    return { ...outcome, output: `${outcome.output}\n${pictures}` }
  },

  async journeys() {
    ensureChromium()
    const outcome = await runPlaywright([], { TAVORA_BUILD: await buildAsShipped() })
    const screenshots = 'Screenshots of the failed journeys are in .cache/journeys.'
    return { ...outcome, output: `${outcome.output}\n${screenshots}` }
  },
} satisfies Record<string, Step>
