import { splitPath } from './splitPath'

/** A folder of the browser's private file system, which serves as the documents folder. */
export async function openFolder(names: string[], { create = false } = {}) {
  let folder = await navigator.storage.getDirectory()
  for (const name of names) folder = await folder.getDirectoryHandle(name, { create })
  return folder
}

export async function openFile(path: string, { create = false } = {}) {
  const { folders, name } = splitPath(path)
  const folder = await openFolder(folders, { create })
  return folder.getFileHandle(name, { create })
}
