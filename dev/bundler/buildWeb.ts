import { createHash } from 'node:crypto'
import fs from 'node:fs'
import path from 'node:path'
import { ROOT, run } from '@dev/scripts/run'

const BUILDS = path.join(ROOT, '.cache/builds')
const KEEP_MS = 30 * 60_000

const ENTRIES = {
  app: 'index.ts',
  gallery: 'dev/gallery/entry.tsx',
  bare: 'dev/bench/pages/bare.tsx',
  bareChapter: 'dev/bench/pages/bareChapter.tsx',
  bareList: 'dev/bench/pages/bareList.tsx',
  list: 'dev/bench/pages/list.tsx',
}

export type Entry = keyof typeof ENTRIES

/** What every build depends on, besides its entry's folder. */
const INPUTS = [
  'src',
  'public',
  'dev/bundler',
  'index.ts',
  'app.json',
  'babel.config.js',
  'metro.config.js',
  'package-lock.json',
]

interface BuildOptions {
  /** Drops unused exports, as for shipping. Takes much longer, since Metro cannot cache it. */
  shaken?: boolean
  /** Takes the developer's settings (environment and `.env`) instead of the defaults. */
  ownSettings?: boolean
}

/** Exports a page for the browser into `folder`. */
export async function exportWeb(entry: Entry, folder: string, options: BuildOptions) {
  const { shaken, ownSettings } = options
  const settings = Object.keys(process.env).filter((name) => name.startsWith('EXPO_PUBLIC_'))
  const unset = Object.fromEntries(settings.map((name) => [name, undefined]))

  const { ok, output } = await run('expo', ['export', '-p', 'web', '--output-dir', folder], {
    env: {
      NODE_ENV: 'production',
      ...(!ownSettings && { ...unset, EXPO_NO_DOTENV: '1', TAVORA_WEIGHTS: '1' }),
      ...(entry !== 'app' && { TAVORA_ENTRY: ENTRIES[entry] }),
      ...(shaken && { EXPO_UNSTABLE_METRO_OPTIMIZE_GRAPH: '1', EXPO_UNSTABLE_TREE_SHAKING: '1' }),
    },
  })
  if (!ok) throw new Error(`The ${entry} page does not build.\n${output}`)
}

/**
 * Returns the folder of a build that uses the local services, rebuilding only if a source has
 * changed. A finished build is never modified, so any number of runs can share a clone.
 */
export async function buildWeb(entry: Entry, { shaken = false } = {}) {
  const kind = `${entry}-${shaken ? 'shaken' : 'quick'}`
  const folder = path.join(BUILDS, `${kind}-${fingerprint(entry)}`)
  fs.mkdirSync(BUILDS, { recursive: true })

  if (!fs.existsSync(folder)) {
    removeUnusedBuilds()
    const draft = `${folder}-${process.pid}`
    await exportWeb(entry, draft, { shaken })
    if (fs.existsSync(folder)) fs.rmSync(draft, { recursive: true })
    else fs.renameSync(draft, folder)
  }
  fs.utimesSync(folder, new Date(), new Date())
  return folder
}

function fingerprint(entry: Entry) {
  const inputs = entry === 'app' ? INPUTS : [...INPUTS, path.dirname(ENTRIES[entry])]
  const stamps = inputs.flatMap((input) => stampsOf(path.join(ROOT, input)))
  return createHash('sha1').update(stamps.join()).digest('hex').slice(0, 12)
}

function stampsOf(file: string): string[] {
  const stats = fs.statSync(file, { throwIfNoEntry: false })
  if (!stats || /\.test\.tsx?$/.test(file)) return []
  if (stats.isFile()) return [`${file} ${stats.size} ${stats.mtimeMs}`]
  return fs.readdirSync(file).flatMap((name) => stampsOf(path.join(file, name)))
}

function removeUnusedBuilds() {
  for (const name of fs.readdirSync(BUILDS)) {
    const folder = path.join(BUILDS, name)
    const usedAt = fs.statSync(folder, { throwIfNoEntry: false })?.mtimeMs ?? 0
    if (Date.now() - usedAt > KEEP_MS) fs.rmSync(folder, { recursive: true, force: true })
  }
}
