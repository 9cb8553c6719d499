import fs from 'node:fs'
import path from 'node:path'
import { messageOf, ROOT } from './run'
import type { Outcome, Step } from './steps'

async function runStep(name: string, step: Step): Promise<Outcome> {
  const startedAt = Date.now()
  const outcome = await Promise.resolve()
    .then(step)
    .catch((error: unknown) => ({ passed: 0, failed: 1, output: messageOf(error) }))

  const seconds = Math.round((Date.now() - startedAt) / 1000)
  const total = outcome.passed + outcome.failed
  const counts = total === 1 ? '' : `${outcome.passed} of ${total}, `
  if (outcome.failed) console.log(`\n${outcome.output.trim()}\n`)
  console.log(`${outcome.failed ? 'FAILED' : 'ok    '} ${name} (${counts}${seconds} s)`)
  return outcome
}

/** Runs the stages in turn and the steps of a stage side by side; ends with the closing line. */
export async function runSteps(stages: [name: string, step: Step][][]) {
  fs.mkdirSync(path.join(ROOT, '.cache'), { recursive: true })
  const outcomes: Outcome[] = []
  for (const stage of stages.filter(({ length }) => length > 0)) {
    console.log(`Running ${stage.map(([name]) => name).join(', ')}…`)
    outcomes.push(...(await Promise.all(stage.map(([name, step]) => runStep(name, step)))))
  }

  const sum = (key: 'passed' | 'failed') => outcomes.reduce((total, one) => total + one[key], 0)
  console.log(`${sum('passed')} passed, ${sum('failed')} failed`)
  process.exitCode = sum('failed') > 0 ? 1 : 0
}
