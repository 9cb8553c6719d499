import fs from 'node:fs'
import path from 'node:path'
import { run } from '@dev/scripts/run'
import { cachedBuild, defaultSettings } from './cachedBuild'

export const PHONE_SYSTEMS = ['android', 'ios'] as const
export type PhoneSystem = (typeof PHONE_SYSTEMS)[number]

async function exportPhone(os: PhoneSystem, folder: string) {
  const exported = path.join(folder, 'export')
  const readable = ['--no-bytecode', '--no-minify', '--source-maps']
  const { ok, output } = await run(
    'expo',
    ['export', '-p', os, ...readable, '--output-dir', exported],
    { env: { NODE_ENV: 'production', ...defaultSettings() } },
  )
  if (!ok) throw new Error(`The ${os} bundle does not build.\n${output}`)

  const scripts = path.join(exported, '_expo/static/js', os)
  const name = fs.readdirSync(scripts).find((file) => file.endsWith('.js'))
  if (!name) throw new Error(`The ${os} export has no script.\n${output}`)
  const map = fs.readFileSync(path.join(scripts, `${name}.map`), 'utf8')
  const { sections } = JSON.parse(map) as { sections: { map: { sources: string[] } }[] }
  const sources = sections.flatMap((section) => section.map.sources)

  fs.writeFileSync(path.join(folder, 'sources.txt'), sources.join('\n'))
  fs.renameSync(path.join(scripts, name), path.join(folder, 'bundle.js'))
  fs.rmSync(exported, { recursive: true })
}

/** A phone's release bundle as plain JavaScript, and the files that Metro chose for it. */
export async function buildPhone(os: PhoneSystem) {
  const folder = await cachedBuild(os, (draft) => exportPhone(os, draft))
  return {
    bundle: path.join(folder, 'bundle.js'),
    sources: fs.readFileSync(path.join(folder, 'sources.txt'), 'utf8').split('\n'),
  }
}
