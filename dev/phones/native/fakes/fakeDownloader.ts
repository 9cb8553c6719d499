import fs from 'node:fs'
import type { Bridge } from '../bridge'
import { keepDisk } from './fakeFiles'

type Request = {
  id: string
  metadata: string
  url: string
  destination: string
  headers?: Record<string, string>
}
type Listener = (event: object) => void
type Step = 'Begin' | 'Complete' | 'Failed'

interface Task {
  request: Request
  isStarted?: boolean
  isPaused?: boolean
  /** Android has given it up without a word. */
  isLost?: boolean
  /** Set when the file is complete but the app has not been told yet. */
  finish?: () => void
  /** The file's size, if the transfer was finished after the app had ended. */
  size?: number
}

const STATES = { TaskRunning: 0, TaskSuspended: 1, TaskCanceling: 2, TaskCompleted: 3 }
const CANCELLED = -999

const LIBRARY = 'node_modules/@kesha-antonov/react-native-background-downloader'
const KOTLIN = `${LIBRARY}/android/src/main/java/com/eko/ResumableDownloader.kt`
const OBJECTIVE_C = `${LIBRARY}/ios/RNBackgroundDownloader.mm`
/** Not as the library is published, but as plugins/patchDownloader.js leaves it. */
const continuesAfterTimeout = () =>
  fs.readFileSync(KOTLIN, 'utf8').includes('return downloadWithResume(')
const endsSessionBeforeRestart = () =>
  fs.readFileSync(OBJECTIVE_C, 'utf8').includes('- (void)invalidate {')

/**
 * The background downloader, whose tasks outlive the app. A stored file holds only its size; a web page that
 * came in its place is stored as it is.
 */
export function fakeDownloader(bridge: Bridge) {
  const isIOS = bridge.os === 'ios'
  const files = bridge.keep('files', new Map<string, string>())
  const disk = keepDisk(bridge)
  const system = bridge.keep('downloader', {
    tasks: new Map<string, Task>(),
    report,
    hasApp,
    held: Promise.resolve(),
    process: bridge.process,
  })
  const { tasks } = system
  /** On iOS the library subscribes through the module, on Android to device events. */
  const listeners = new Map<Step, Listener>()
  let wasListed = false
  let limit = 4
  /** The tasks of an earlier launch report to this one from now on. */
  const takeOver = () => Object.assign(system, { report, hasApp, process: bridge.process })
  const isRestart = system.process === bridge.process && system.report !== report
  if (!isIOS || !isRestart) takeOver()
  // Otherwise the session goes on, and reports to the module that began it.
  else if (endsSessionBeforeRestart()) {
    for (const [id, { isPaused }] of tasks) if (!isPaused) tasks.delete(id)
    takeOver()
  }

  function hasApp() {
    return !bridge.quitSignal.aborted
  }

  function report(step: Step, event: object) {
    if (isIOS) bridge.call(() => listeners.get(step)?.(event))
    else bridge.emit(`download${step}`, event)
  }

  function end(id: string, step: Step, details: object) {
    if (tasks.delete(id)) system.report(step, { id, ...details })
    startNext()
  }

  async function transfer(task: Task) {
    const { id, url, destination, headers } = task.request
    const response = await fetch(bridge.localUrl(url), { headers: { ...headers } })
    const body = Buffer.from(await response.arrayBuffer())
    const size = body.length
    const isPage = response.headers.get('content-type')?.startsWith('text/html')
    if (tasks.get(id) !== task) return
    if (disk.freeBytes < size) {
      const error = 'write failed: ENOSPC (No space left on device)'
      return end(id, 'Failed', { error, errorCode: -1 })
    }
    // Only Android writes to the destination from the start.
    if (!isIOS) files.set(`file://${destination}`, '')
    system.report('Begin', {
      id,
      expectedBytes: size,
      headers: Object.fromEntries(response.headers),
    })
    task.finish = () => {
      if (tasks.get(id) !== task || task.isPaused || task.isLost) return
      if (!response.ok) return end(id, 'Failed', { error: 'Refused', errorCode: response.status })
      files.set(`file://${destination}`, isPage ? body.toString() : String(size))
      // Android keeps the task, as a paused one.
      if (!isIOS && !system.hasApp()) Object.assign(task, { isPaused: true, size })
      else end(id, 'Complete', { bytesDownloaded: size, bytesTotal: size })
    }
    await system.held
    task.finish()
  }

  function startNext() {
    const active = [...tasks.values()].filter(({ isPaused }) => !isPaused)
    const free = limit - active.filter(({ isStarted }) => isStarted).length
    for (const task of active.filter(({ isStarted }) => !isStarted).slice(0, Math.max(0, free))) {
      task.isStarted = true
      const lose = () => end(task.request.id, 'Failed', { error: 'Lost', errorCode: -1 })
      transfer(task).catch(() => tasks.get(task.request.id) === task && lose())
    }
  }

  bridge.addTurboModule('RNBackgroundDownloader', {
    ...STATES,
    documents: '/documents',
    getConstants: () => STATES,
    async getExistingDownloadTasks() {
      wasListed = true
      const { TaskRunning, TaskSuspended, TaskCanceling } = STATES
      const paused = isIOS
        ? { state: TaskCanceling, errorCode: CANCELLED }
        : { state: TaskSuspended }
      return [...tasks].map(([id, { request, isPaused, size = 0 }]) => ({
        id,
        metadata: request.metadata,
        bytesDownloaded: size,
        bytesTotal: size,
        ...(isPaused ? paused : { state: TaskRunning }),
      }))
    },
    onDownloadBegin: (listener: Listener) => listeners.set('Begin', listener),
    onDownloadComplete: (listener: Listener) => listeners.set('Complete', listener),
    onDownloadFailed: (listener: Listener) => listeners.set('Failed', listener),
    setMaxParallelDownloads(max: number) {
      limit = max
      if (isIOS) for (const id of [...tasks.keys()]) end(id, 'Failed', { errorCode: CANCELLED })
    },
    download(request: Request) {
      tasks.set(request.id, { request })
      startNext()
    },
    async pauseTask(id: string) {
      const task = tasks.get(id)
      if (!task) return
      task.isPaused = true
      // Here iOS has nothing from which to continue, so the task is gone.
      if (isIOS && !task.finish) tasks.delete(id)
      startNext()
    },
    async resumeTask(id: string) {
      const task = tasks.get(id)
      if (!task) return
      // The library requests the rest of the finished file, whose URL may have expired.
      if (task.size) return end(id, 'Failed', { error: 'Refused', errorCode: 403 })
      task.isPaused = task.isLost = false
      void system.held.then(task.finish)
      startNext()
    },
    async stopTask(id: string) {
      tasks.delete(id)
      startNext()
    },
  })

  return {
    /** The ids of the tasks that the system keeps. */
    tasks: () => [...tasks.keys()],
    /** The ids of the complete tasks that `hold` keeps from reporting. */
    held: () => [...tasks].flatMap(([id, { finish }]) => (finish ? [id] : [])),
    wasListed: () => wasListed,
    /** No transfer ends until the returned function is called. */
    hold() {
      let release = () => {}
      system.held = new Promise((resolve) => (release = resolve))
      return release
    },
    /** Lets half a minute pass without any data, after which Android closes the connections. */
    stall() {
      if (isIOS) return
      for (const task of tasks.values()) {
        if (continuesAfterTimeout()) void transfer(task)
        else task.isLost = true
      }
    },
    fillStorage: () => void (disk.freeBytes = 1000),
    /** Ends a task as a URL that has expired would. */
    expire: (id: string) => end(id, 'Failed', { error: 'Refused', errorCode: 403 }),
    /** Ends a task as a lost connection may. */
    lose: (id: string) => end(id, 'Failed', { error: 'Lost', errorCode: -1 }),
  }
}
