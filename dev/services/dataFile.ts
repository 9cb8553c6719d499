import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'

type Folder = 'scripture' | 'speech' | 'media' | 'pictures'

export const dataFile = (folder: Folder, name: string) =>
  readFileSync(join(__dirname, 'data', folder, name))

/** Looks the name up in the folder's listing, so that an untrusted name cannot be a path. */
export const hasDataFile = (folder: Folder, name: string) =>
  readdirSync(join(__dirname, 'data', folder)).includes(name)
