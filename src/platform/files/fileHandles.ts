import { splitPath } from './splitPath'

const MAX_KEPT_FOLDERS = 200

/** Each step down a path is a round trip to another process, and a Bible is thousands of paths. */
const keptFolders = new Map<string, FileSystemDirectoryHandle>()

export const forgetFolders = () => keptFolders.clear()

/** A folder of the browser's private file system, which serves as the documents folder. */
export async function openFolder(
  names: string[],
  { create = false } = {},
): Promise<FileSystemDirectoryHandle> {
  const path = names.join('/')
  const kept = keptFolders.get(path)
  if (kept) return kept

  const name = names.at(-1)
  const folder =
    name === undefined
      ? await navigator.storage.getDirectory()
      : await (
          await openFolder(names.slice(0, -1), { create })
        ).getDirectoryHandle(name, { create })
  if (keptFolders.size >= MAX_KEPT_FOLDERS) forgetFolders()
  keptFolders.set(path, folder)
  return folder
}

export async function openFile(path: string, { create = false } = {}) {
  const { folders, name } = splitPath(path)
  const open = async () => (await openFolder(folders, { create })).getFileHandle(name, { create })
  return open().catch((error: unknown) => {
    if (!create) throw error
    // A kept folder may have been deleted since, also by another tab.
    forgetFolders()
    return open()
  })
}

/**
 * The browser writes to a draft and swaps it in on `close`. A new file is empty until then, and stays
 * so if the page is left meanwhile.
 */
export async function writeFile(path: string, content: string | Blob) {
  const writer = await (await openFile(path, { create: true })).createWritable()
  await writer.write(content)
  await writer.close()
}

/** An empty file counts as missing: it is all that an interrupted `writeFile` leaves. */
export async function readFile(path: string) {
  const file = await (await openFile(path)).getFile()
  if (file.size === 0) throw new DOMException(`"${path}" is empty`, 'NotFoundError')
  return file
}
