import type { Bridge } from '../bridge'

type Request = { id: string; url: string; destination: string; headers?: Record<string, string> }
type Listener = (event: object) => void

/** The background downloader. A stored file holds only its size. */
export function fakeDownloader(bridge: Bridge) {
  const files = bridge.keep('files', new Map<string, string>())
  const running = new Set<string>()
  /** On iOS the library subscribes through the module, on Android to device events. */
  const listeners = new Map<string, Listener>()

  function end(id: string, outcome: 'Complete' | 'Failed', details: object) {
    if (!running.delete(id)) return
    const event = { id, ...details }
    if (bridge.os === 'ios') bridge.call(() => listeners.get(outcome)?.(event))
    else bridge.emit(`download${outcome}`, event)
  }

  async function transfer({ id, url, destination, headers }: Request) {
    const response = await fetch(bridge.localUrl(url), { headers: { ...headers } })
    if (!response.ok) return end(id, 'Failed', { error: 'Refused', errorCode: response.status })
    const size = (await response.arrayBuffer()).byteLength
    if (running.has(id)) files.set(`file://${destination}`, String(size))
    end(id, 'Complete', { bytesDownloaded: size, bytesTotal: size })
  }

  bridge.addTurboModule('RNBackgroundDownloader', {
    documents: '/documents',
    getConstants: () => ({}),
    getExistingDownloadTasks: async () => [],
    onDownloadComplete: (listener: Listener) => listeners.set('Complete', listener),
    onDownloadFailed: (listener: Listener) => listeners.set('Failed', listener),
    download(request: Request) {
      running.add(request.id)
      transfer(request).catch(() => end(request.id, 'Failed', { error: 'Lost', errorCode: -1 }))
    },
    stopTask: async (id: string) => void running.delete(id),
  })
  return { running }
}
