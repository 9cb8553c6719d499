import { isRecord } from '@/core/utils/isRecord'
import { files } from '@/platform/files/files'

/** The first JSON object of the text. Brackets inside its strings do not count. */
function cutAfterValue(text: string) {
  let depth = 0
  for (const { 0: token, index } of text.matchAll(/"(?:[^"\\]|\\.)*"|[{}[\]]/g)) {
    if (token === '{' || token === '[') depth += 1
    else if ((token === '}' || token === ']') && --depth === 0) return text.slice(0, index + 1)
  }
  return text
}

/** The app's first version overwrote files without truncating them, so garbage may follow. */
export async function readV0File(path: string) {
  const content: unknown = JSON.parse(cutAfterValue(await files.readText(path)))
  if (!isRecord(content)) throw new Error(`Not a record: "${path}"`)
  return content
}
