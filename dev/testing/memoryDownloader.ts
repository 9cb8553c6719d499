import type { DiscardLeftovers, Download } from '@/platform/downloader/types'
import { files } from '@/platform/files/files'

/** Fetches like the real downloaders, but the stored file holds only its size. */
export const download: Download = async ({ url, destination, headers, signal }) => {
  const response = await fetch(url, { headers, signal })
  if (!response.ok) throw Object.assign(new Error('Refused'), { code: response.status })
  await files.writeText(destination, String((await response.arrayBuffer()).byteLength))
}

export const discardLeftovers: DiscardLeftovers = async () => {}
