import { Directory, File, Paths } from 'expo-file-system'

import { locate } from './locate'
import type { Files } from './types'

const makeFolder = (folder: Directory) => folder.create({ intermediates: true, idempotent: true })

/** More than one recording: a transfer that fails for lack of space frees its own again. */
const LEAST_BYTES = 20_000_000

export const files: Files = {
  exists: async (path) => Paths.info(locate(path)).exists,

  makeFolder: async (path) => makeFolder(new Directory(locate(path))),

  readText: async (path) => new File(locate(path)).text(),

  async writeText(path, text) {
    const draft = new File(locate(`${path}.part`))
    draft.create({ intermediates: true, overwrite: true })
    draft.writeSync(text)
    draft.moveSync(new File(locate(path)), { overwrite: true })
  },

  async move(from, to) {
    if (from === to) return
    const target = new File(locate(to))
    makeFolder(target.parentDirectory)
    await new File(locate(from)).move(target, { overwrite: true })
  },

  async remove(path) {
    const uri = locate(path)
    const { exists, isDirectory } = Paths.info(uri)
    if (!exists) return
    const entry = isDirectory ? new Directory(uri) : new File(uri)
    entry.delete()
  },

  playable: async (path) => locate(path),

  freeBytes: async () => Paths.availableDiskSpace,

  // The systems' errors do not tell.
  isFull: () => Paths.availableDiskSpace < LEAST_BYTES,
}
