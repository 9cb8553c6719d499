import path from 'node:path'
import { run } from '@dev/scripts/run'
import { cachedBuild, defaultSettings } from './cachedBuild'

const ENTRIES = {
  app: 'index.ts',
  gallery: 'dev/gallery/entry.tsx',
  bare: 'dev/bench/pages/bare.tsx',
  bareChapter: 'dev/bench/pages/bareChapter.tsx',
  bareList: 'dev/bench/pages/bareList.tsx',
  list: 'dev/bench/pages/list.tsx',
}

export type Entry = keyof typeof ENTRIES

interface BuildOptions {
  /** Drops unused exports, as for shipping. Takes much longer, since Metro cannot cache it. */
  shaken?: boolean
  /** Takes the developer's settings (environment and `.env`) instead of the defaults. */
  ownSettings?: boolean
}

/** Exports a page for the browser into `folder`. */
export async function exportWeb(entry: Entry, folder: string, options: BuildOptions) {
  const { shaken, ownSettings } = options
  const { ok, output } = await run('expo', ['export', '-p', 'web', '--output-dir', folder], {
    env: {
      NODE_ENV: 'production',
      ...(!ownSettings && { ...defaultSettings(), TAVORA_WEIGHTS: '1' }),
      ...(entry !== 'app' && { TAVORA_ENTRY: ENTRIES[entry] }),
      ...(shaken && { EXPO_UNSTABLE_METRO_OPTIMIZE_GRAPH: '1', EXPO_UNSTABLE_TREE_SHAKING: '1' }),
    },
  })
  if (!ok) throw new Error(`The ${entry} page does not build.\n${output}`)
}

/** The folder of a build that uses the local services. */
export function buildWeb(entry: Entry, { shaken = false } = {}) {
  return cachedBuild(
    `${entry}-${shaken ? 'shaken' : 'quick'}`,
    (folder) => exportWeb(entry, folder, { shaken }),
    entry === 'app' ? [] : [path.dirname(ENTRIES[entry])],
  )
}
