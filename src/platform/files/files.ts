import { forgetFolders, openFile, openFolder, readFile, writeFile } from './fileHandles'
import { splitPath } from './splitPath'
import type { Files } from './types'

const objectUrls = new Map<string, { url: string; lastModified: number }>()

const isNamed = (error: unknown, name: string) =>
  error instanceof DOMException && error.name === name

type Movable = FileSystemFileHandle & {
  move(folder: FileSystemDirectoryHandle, name: string): Promise<void>
}

/** Moves in one step. Not every browser can, and not every one replaces an existing file. */
async function rename(from: string, to: string) {
  const { folders, name } = splitPath(to)
  const file = (await openFile(from)) as Movable
  try {
    await file.move(await openFolder(folders, { create: true }), name)
    return true
  } catch {
    return false
  }
}

export const files: Files = {
  async exists(path) {
    try {
      await readFile(path)
      return true
    } catch (error) {
      if (isNamed(error, 'NotFoundError')) return false
      // The path is a folder, not a file.
      if (isNamed(error, 'TypeMismatchError')) return true
      throw error
    }
  },

  async makeFolder(path) {
    const { folders, name } = splitPath(path)
    await openFolder([...folders, name], { create: true })
  },

  readText: async (path) => (await readFile(path)).text(),

  writeText: writeFile,

  async move(from, to) {
    if (from === to) return
    if (await rename(from, to)) return
    await writeFile(to, await readFile(from))
    await files.remove(from)
  },

  async remove(path) {
    const { folders, name } = splitPath(path)
    try {
      await (await openFolder(folders)).removeEntry(name, { recursive: true })
      forgetFolders()
    } catch (error) {
      if (!isNamed(error, 'NotFoundError')) throw error
    }
  },

  // One object URL per file, so that callers have nothing to revoke.
  async playable(path) {
    const file = await readFile(path)
    const known = objectUrls.get(path)
    if (known?.lastModified === file.lastModified) return known.url
    if (known) URL.revokeObjectURL(known.url)
    const url = URL.createObjectURL(file)
    objectUrls.set(path, { url, lastModified: file.lastModified })
    return url
  },

  async freeBytes() {
    const { quota = 0, usage = 0 } = await navigator.storage.estimate()
    return quota - usage
  },

  isFull: (error) => error instanceof Error && error.name === 'QuotaExceededError',
}
