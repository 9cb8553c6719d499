import type { Bridge } from '../bridge'
import { noop } from '../stub'

const DOCUMENTS = 'file:///documents/'

/** The phone's free storage. */
export const keepDisk = (bridge: Bridge) => bridge.keep('disk', { freeBytes: 8e9 })

/** expo-file-system, in memory. Returns the contents of the files by their URI. */
export function fakeFiles(bridge: Bridge) {
  const disk = keepDisk(bridge)
  const files = bridge.keep('files', new Map<string, string>())
  const folders = bridge.keep('folders', new Set<string>())
  const asFolder = (uri: string) => uri.replace(/\/?$/, '/')
  const urisIn = (folder: string) =>
    [...files.keys(), ...folders].filter((uri) => uri.startsWith(asFolder(folder)))

  function read(uri: string) {
    const text = files.get(uri)
    if (text === undefined) throw new Error(`${uri} does not exist`)
    return text
  }

  function checkFree(uri: string, options?: { overwrite?: boolean }) {
    if (files.has(uri) && !options?.overwrite) throw new Error(`${uri} already exists`)
  }

  class FileSystemFile {
    validatePath = noop

    constructor(public uri: string) {}

    create(options?: { overwrite?: boolean }) {
      checkFree(this.uri, options)
      files.set(this.uri, '')
    }
    writeSync(text: string) {
      files.set(this.uri, text)
    }
    async text() {
      return read(this.uri)
    }
    open() {
      const bytes = new TextEncoder().encode(read(this.uri))
      return { readBytesSync: (length: number) => bytes.slice(0, length), close: noop }
    }
    async move(target: FileSystemFile, options?: { overwrite?: boolean }) {
      this.moveSync(target, options)
    }
    moveSync(target: FileSystemFile, options?: { overwrite?: boolean }) {
      checkFree(target.uri, options)
      const folder = target.uri.slice(0, target.uri.lastIndexOf('/'))
      if (urisIn(folder).length === 0) throw new Error(`${folder} does not exist`)
      files.set(target.uri, read(this.uri))
      this.delete()
    }
    delete() {
      if (!files.delete(this.uri)) throw new Error(`${this.uri} does not exist`)
    }
  }

  class FileSystemDirectory {
    validatePath = noop

    constructor(public uri: string) {}

    create() {
      folders.add(asFolder(this.uri))
    }
    delete() {
      for (const uri of urisIn(this.uri)) if (!files.delete(uri)) folders.delete(uri)
    }
  }

  bridge.addExpoModule('FileSystem', {
    FileSystemFile,
    FileSystemDirectory,
    documentDirectory: DOCUMENTS,
    get availableDiskSpace() {
      return disk.freeBytes
    },
    info(uri: string) {
      const isDirectory = urisIn(uri).length > 0
      return { exists: isDirectory || files.has(uri), isDirectory }
    },
  })

  return files
}
