/** A path's segments. They contain untrusted ids, so none may escape the folder. */
export function splitPath(path: string): { folders: string[]; name: string } {
  const folders = path.split('/').filter(Boolean)
  const leavesFolder = folders.some((name) => /^(\.|%2e){1,2}$|\\/i.test(name))
  const name = folders.pop()
  if (name === undefined || leavesFolder) {
    throw new Error(`Not a path inside the documents folder: "${path}"`)
  }
  return { folders, name }
}
