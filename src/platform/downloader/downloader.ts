import { writeFile } from '../files/fileHandles'
import type { DiscardLeftovers, Download, Transfer } from './types'

/**
 * Not `fetch`, which reports progress only if every chunk passes through the page's thread. Here
 * the browser gathers the file by itself.
 */
const request = ({ url, headers = {}, signal, onProgress }: Transfer) =>
  new Promise<Blob>((resolve, reject) => {
    if (signal.aborted) return reject(new Error('The transfer was stopped'))
    const transfer = new XMLHttpRequest()
    transfer.open('GET', url)
    transfer.responseType = 'blob'
    for (const [name, value] of Object.entries(headers)) transfer.setRequestHeader(name, value)
    transfer.onprogress = onProgress
    transfer.onloadend = () => {
      const { status } = transfer
      if (status === 0) reject(new Error('The transfer has failed'))
      else if (status < 300) resolve(transfer.response as Blob)
      else reject(Object.assign(new Error('The file was refused'), { code: status }))
    }
    signal.addEventListener('abort', () => transfer.abort())
    transfer.send()
  })

/** A login page or an error report, either of which may come with status 200. */
const isPage = ({ type }: Blob) => /^(text\/html|application\/json)/i.test(type)

export const download: Download = async (transfer) => {
  const file = await request(transfer)
  if (file.size === 0 || isPage(file)) throw new Error('This is not the file')
  await writeFile(transfer.destination, file)
}

/** A page's transfers end with it, and start again from the beginning. */
export const discardLeftovers: DiscardLeftovers = async () => {}
