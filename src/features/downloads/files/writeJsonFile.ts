import { files } from '@/platform/files/files'

/** By way of a draft, so that an interrupted write leaves no partial file. */
export async function writeJsonFile(path: string, content: unknown) {
  const draft = `${path}.part`
  await files.writeText(draft, JSON.stringify(content))
  await files.move(draft, path)
}
