import { planChunks } from './planChunks'

const BIG = 100_000
const modules: Record<string, { imports?: string[]; lazy?: string[]; size?: number }> = {
  entry: { imports: ['store'], lazy: ['reader', 'player', 'texts', 'store'] },
  store: {},
  reader: { imports: ['store', 'animations', 'row'], lazy: ['notes'] },
  player: { imports: ['animations', 'slider'] },
  notes: { imports: ['row', 'slider', 'player'] },
  texts: {},
  animations: { size: BIG },
  row: { imports: ['icon'] },
  icon: { imports: ['row'] },
  slider: {},
}

const plan = planChunks('entry', {
  imports: (file) => modules[file]?.imports ?? [],
  lazyImports: (file) => modules[file]?.lazy ?? [],
  size: (file) => modules[file]?.size ?? 10,
})

const loadedFor = (target: string) =>
  plan.chunksByTarget.get(target)?.flatMap((index) => plan.chunks[index])

test('what lazy files share stays out of the first script, and no module is shipped twice', () => {
  expect(plan.first).toEqual(['entry', 'store'])
  expect([plan.first, ...plan.chunks].flat().sort()).toEqual(Object.keys(modules).sort())
})

test.each([
  ['reader', ['reader', 'animations', 'row', 'icon']],
  ['player', ['player', 'animations', 'slider']],
  ['notes', ['notes', 'row', 'icon', 'slider', 'player', 'animations']],
])('importing %s loads all its dependencies', (target, needed) => {
  expect(loadedFor(target)).toEqual(expect.arrayContaining(needed))
})

test('a file that shares nothing loads alone, and one of the first script loads nothing', () => {
  expect(loadedFor('texts')).toEqual(['texts'])
  expect(loadedFor('store')).toEqual([])
})
