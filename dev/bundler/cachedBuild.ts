import { createHash } from 'node:crypto'
import fs from 'node:fs'
import path from 'node:path'
import { ROOT } from '@dev/scripts/run'

const BUILDS = path.join(ROOT, '.cache/builds')
const KEEP_MS = 30 * 60_000

/** What every build depends on. */
const INPUTS = [
  'src',
  'public',
  'dev/bundler',
  'index.ts',
  'app.json',
  'app.config.js',
  'babel.config.js',
  'metro.config.js',
  'package-lock.json',
]

/** The environment of a build that ignores the developer's settings and uses the local services. */
export function defaultSettings() {
  const settings = Object.keys(process.env).filter((name) => name.startsWith('EXPO_PUBLIC_'))
  return { ...Object.fromEntries(settings.map((name) => [name, undefined])), EXPO_NO_DOTENV: '1' }
}

/**
 * Returns the folder of a build, and calls `build` only if a source has changed. A finished build is
 * never written to again, so any number of runs can share a clone.
 */
export async function cachedBuild(
  kind: string,
  build: (folder: string) => Promise<void>,
  moreInputs: string[] = [],
) {
  const folder = path.join(BUILDS, `${kind}-${fingerprint([...INPUTS, ...moreInputs])}`)
  fs.mkdirSync(BUILDS, { recursive: true })

  if (!fs.existsSync(folder)) {
    removeUnusedBuilds()
    const draft = `${folder}-${process.pid}`
    await build(draft)
    if (fs.existsSync(folder)) fs.rmSync(draft, { recursive: true })
    else fs.renameSync(draft, folder)
  }
  fs.utimesSync(folder, new Date(), new Date())
  return folder
}

function fingerprint(inputs: string[]) {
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
