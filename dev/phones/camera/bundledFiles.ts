import fs from 'node:fs'
import path from 'node:path'
import { ROOT } from '@dev/scripts/run'

const FOLDERS = ['src/resources', 'node_modules/@expo-google-fonts']

/** Android's name for a bundled file; iOS keeps the path. */
const resourceName = (file: string) =>
  file
    .replace(/\.\w+$/, '')
    .toLowerCase()
    .replaceAll('/', '_')
    .replace(/[^a-z0-9_]/g, '')

const listFiles = (folder: string) =>
  fs
    .readdirSync(path.join(ROOT, folder), { recursive: true, encoding: 'utf8' })
    .map((file) => path.join(folder, file))

let files: Map<string, string> | undefined

/** The source of an image or font in the phone's bundle. */
export function findBundledFile(uri: string) {
  files ??= new Map(
    FOLDERS.flatMap(listFiles)
      .filter((file) => /\.(png|jpg|ttf)$/.test(file))
      .map((file) => [resourceName(file), path.join(ROOT, file)]),
  )
  return files.get(resourceName(uri.replace('file://assets/', '')))
}
