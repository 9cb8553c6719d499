import { Paths } from 'expo-file-system'

import { splitPath } from './splitPath'

/** For phones: the `file://` URL of a path in the documents folder. */
export function locate(path: string) {
  const { folders, name } = splitPath(path)
  return Paths.join(Paths.document, ...folders, name)
}
