import type { Bridge } from '../bridge'

type Request = { id: string; url: string; destination: string; headers?: Record<string, string> }
type Listener = (event: object) => void
type Step = 'Begin' | 'Complete' | 'Failed'

const STATES = { TaskRunning: 0, TaskSuspended: 1, TaskCanceling: 2, TaskCompleted: 3 }

/** The background downloader, whose tasks outlive the app. A stored file holds only its size. */
export function fakeDownloader(bridge: Bridge) {
  const files = bridge.keep('files', new Map<string, string>())
  const system = bridge.keep('downloader', {
    running: new Set<string>(),
    report,
    held: Promise.resolve(),
  })
  const { running } = system
  /** On iOS the library subscribes through the module, on Android to device events. */
  const listeners = new Map<Step, Listener>()
  let wasListed = false
  // The tasks of an earlier launch report to this one from now on.
  system.report = report

  function report(step: Step, event: object) {
    if (bridge.os === 'ios') bridge.call(() => listeners.get(step)?.(event))
    else bridge.emit(`download${step}`, event)
  }

  function end(id: string, step: Step, details: object) {
    if (running.delete(id)) system.report(step, { id, ...details })
  }

  async function transfer({ id, url, destination, headers }: Request) {
    const response = await fetch(bridge.localUrl(url), { headers: { ...headers } })
    const size = (await response.arrayBuffer()).byteLength
    system.report('Begin', {
      id,
      expectedBytes: size,
      headers: Object.fromEntries(response.headers),
    })
    await system.held
    if (!response.ok) return end(id, 'Failed', { error: 'Refused', errorCode: response.status })
    if (running.has(id)) files.set(`file://${destination}`, String(size))
    end(id, 'Complete', { bytesDownloaded: size, bytesTotal: size })
  }

  bridge.addTurboModule('RNBackgroundDownloader', {
    ...STATES,
    documents: '/documents',
    getConstants: () => STATES,
    async getExistingDownloadTasks() {
      wasListed = true
      return [...running].map((id) => ({ id, state: STATES.TaskRunning, metadata: '{}' }))
    },
    onDownloadBegin: (listener: Listener) => listeners.set('Begin', listener),
    onDownloadComplete: (listener: Listener) => listeners.set('Complete', listener),
    onDownloadFailed: (listener: Listener) => listeners.set('Failed', listener),
    download(request: Request) {
      running.add(request.id)
      transfer(request).catch(() => end(request.id, 'Failed', { error: 'Lost', errorCode: -1 }))
    },
    stopTask: async (id: string) => void running.delete(id),
  })

  return {
    running,
    wasListed: () => wasListed,
    /** No transfer ends until the returned function is called. */
    hold() {
      let release = () => {}
      system.held = new Promise((resolve) => (release = resolve))
      return release
    },
    /** Ends a task as a URL that has expired would. */
    expire: (id: string) => end(id, 'Failed', { error: 'Refused', errorCode: 403 }),
  }
}
