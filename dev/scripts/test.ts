import { command } from './run'
import { runSteps } from './runSteps'
import { steps } from './steps'

/** Steps with timeouts wait until the compilers have freed the CPU. */
const STAGES = [
  ['types', 'lint', 'format', 'web', 'android'],
  ['phones'],
  ['unit', 'journeys'],
] as const

command(async (names) => {
  const unknown = names.find((name) => !(name in steps))
  if (unknown)
    throw new Error(`There is no step "${unknown}": choose from ${STAGES.flat().join(', ')}.`)

  const isChosen = (name: string) => names.length === 0 || names.includes(name)
  await runSteps(STAGES.map((stage) => stage.filter(isChosen).map((name) => [name, steps[name]])))
})
