import path from 'node:path'
import { Linter, type Rule } from 'eslint'
import { parser } from 'typescript-eslint'
import { layers } from './layers'

function complaints(file: string, code: string) {
  const config: Linter.Config = {
    files: ['**/*.ts'],
    languageOptions: { parser },
    plugins: { house: { rules: { layers: layers as Rule.RuleModule } } },
    rules: { 'house/layers': 'error' },
  }
  return new Linter().verify(code, config, path.resolve(file)).map(({ messageId }) => messageId)
}

test.each([
  ['src/core/a.ts', "import { a } from '@/theme/scale'", ['upwards']],
  ['src/core/a.ts', "export { a } from '../theme/scale'", ['upwards']],
  ['src/core/a.ts', "import('@/app/App')", ['upwards']],
  ['src/app/a.ts', "import { a } from '@dev/testing/switches'", ['upwards']],
  ['src/core/a.ts', "import type { A } from '@/store/rootState'", []],
  ['src/components/a.ts', "import { a } from '@/store/shared/selectors'", []],
  ['src/components/a.ts', "import { a } from '@/store/store'", ['upwards']],
  [
    'src/features/plans/a.ts',
    "import { a } from '../reader/screens/editNote/EditNote'",
    ['screens'],
  ],
  ['src/features/plans/a.ts', "import { a } from '@/features/player/a'", []],
  ['src/features/player/a.ts', "import { a } from '@/features/plans/a'", ['upwards']],
  ['src/features/player/a.ts', "import('../plans/a')", ['upwards']],
  ['src/features/quizzes/a.ts', 'export const a = 1', ['unlisted']],
  ['src/features/plans/a.ts', "import { a } from './screens/Plans'", []],
  ['src/navigation/a.ts', "import('@/features/plans/screens/Plans')", []],
])('%s: %s', (file, code, expected) => {
  expect(complaints(file, code)).toEqual(expected)
})
