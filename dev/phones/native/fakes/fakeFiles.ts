import type { Bridge } from '../bridge'
import { noop } from '../stub'

const DOCUMENTS = 'file:///documents/'

/** expo-file-system, in memory. Returns the contents of the files by their URI. */
export function fakeFiles(bridge: Bridge) {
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

  class FileSystemFile {
    validatePath = noop

    constructor(public uri: string) {}

    create() {
      files.set(this.uri, '')
    }
    write(text: string) {
      files.set(this.uri, text)
    }
    async text() {
      return read(this.uri)
    }
    async move(target: FileSystemFile) {
      this.moveSync(target)
    }
    moveSync(target: FileSystemFile) {
      files.set(target.uri, read(this.uri))
      this.delete()
    }
    delete() {
      files.delete(this.uri)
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
    availableDiskSpace: 8e9,
    info(uri: string) {
      const isDirectory = urisIn(uri).length > 0
      return { exists: isDirectory || files.has(uri), isDirectory }
    },
  })

  return files
}
