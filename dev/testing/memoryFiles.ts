/*
 * Keeps a documents folder in a single `Map`, from normalized path to text or to a folder marker.
 * The methods share that map through the closure, so each created instance starts empty and stands
 * apart from the others.
 */
import { splitPath } from '@/platform/files/splitPath'
import type { Files } from '@/platform/files/types'

const FOLDER = Symbol('folder')
const FREE_BYTES = 10 * 1024 ** 3

function normalize(path: string) {
  const { folders, name } = splitPath(path)
  return [...folders, name].join('/')
}

/** A documents folder for tests. */
export function createMemoryFiles(): Files {
  const entries = new Map<string, string | typeof FOLDER>()

  // Finds the entry itself and all below it. The added slash keeps siblings apart: `a/b` matches
  // `a/b` and `a/b/c`, but not `a/bc`. A folder thus exists as soon as a file lies in it, even
  // without `makeFolder`.
  const entriesAt = (path: string) => {
    const start = `${normalize(path)}/`
    return [...entries.keys()].filter((key) => `${key}/`.startsWith(start))
  }

  function read(path: string) {
    const content = entries.get(normalize(path))
    if (typeof content !== 'string') throw new Error(`No such file: "${path}"`)
    return content
  }

  return {
    exists: async (path) => entriesAt(path).length > 0,
    makeFolder: async (path) => void entries.set(normalize(path), FOLDER),
    readText: async (path) => read(path),
    writeText: async (path, text) => void entries.set(normalize(path), text),
    async move(from, to) {
      // Reading first means that a missing source throws before anything changes. Deleting before
      // setting keeps the content when both paths are the same.
      const content = read(from)
      const target = normalize(to)
      entries.delete(normalize(from))
      entries.set(target, content)
    },
    remove: async (path) => entriesAt(path).forEach((key) => entries.delete(key)),
    playable: async (path) => `file:///${normalize(path)}`,
    freeBytes: async () => FREE_BYTES,
    isFull: () => false,
  }
}
