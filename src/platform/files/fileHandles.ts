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
