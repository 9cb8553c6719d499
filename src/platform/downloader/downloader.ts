import { openFile } from '../files/fileHandles'
import { files } from '../files/files'
import type { Download } from './types'

export const download: Download = async ({ url, destination, headers, signal, onProgress }) => {
  const { ok, status, body } = await fetch(url, { headers, signal, cache: 'no-store' })
  if (!ok || !body) throw Object.assign(new Error('The file was refused'), { code: status })

  // Gathered first: each write to the private file system is a round trip to another process.
  const chunks: BlobPart[] = []
  const reader = body.getReader()
  for (let read = await reader.read(); !read.done; read = await reader.read()) {
    chunks.push(read.value)
    onProgress()
  }

  const draft = `${destination}.part`
  const writer = await (await openFile(draft, { create: true })).createWritable()
  await writer.write(new Blob(chunks))
  await writer.close()
  await files.move(draft, destination)
}
