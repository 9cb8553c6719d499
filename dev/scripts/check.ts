import { command } from './run'
import { runSteps } from './runSteps'
import { runJest, steps } from './steps'

// The quick loop: types, and the tests that reach the named files or else what is not committed.
command((files) => {
  const near = files.length > 0 ? ['--findRelatedTests', ...files] : ['--onlyChanged']
  return runSteps([
    [
      ['types', steps.types],
      ['unit', () => runJest(['--passWithNoTests', ...near])],
    ],
  ])
})
