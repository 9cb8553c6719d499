import type { Bridge } from './bridge'
import { noop, stub } from './stub'

const FRAME_MS = 16
const WARNING_LEVEL = 2

type Callback = (...args: unknown[]) => void
interface Task {
  work: unknown
}

function createTimers({ call, quitSignal }: Bridge) {
  const pending = new Map<number, NodeJS.Timeout>()
  let overdue: (() => void)[] | undefined
  let lastId = 0

  function start(callback: () => void, ms: number, repeats = false) {
    const id = ++lastId
    function fire() {
      if (!pending.has(id)) return
      if (overdue) return void overdue.push(fire)
      if (repeats) pending.get(id)?.refresh()
      else pending.delete(id)
      call(callback)
    }
    if (!quitSignal.aborted) pending.set(id, setTimeout(fire, ms))
    return id
  }

  function clear(id: number) {
    clearTimeout(pending.get(id))
    pending.delete(id)
  }

  quitSignal.addEventListener('abort', () => [...pending.keys()].forEach(clear))

  return {
    globals: {
      setTimeout: (callback: Callback, ms = 0, ...args: unknown[]) =>
        start(() => callback(...args), ms),
      setInterval: (callback: Callback, ms = 0, ...args: unknown[]) =>
        start(() => callback(...args), ms, true),
      requestAnimationFrame: (callback: Callback) => start(() => callback(Date.now()), FRAME_MS),
      clearTimeout: clear,
      clearInterval: clear,
      cancelAnimationFrame: clear,
    },
    setPaused(isPaused: boolean) {
      const due = overdue ?? []
      overdue = isPaused ? due : undefined
      if (!isPaused) due.forEach((fire) => fire())
    },
  }
}

/** What Hermes and React Native's runtime provide: timers, React's scheduler, logs and crashes. */
export function installRuntime(bridge: Bridge) {
  const timers = createTimers(bridge)
  let waitingTasks = 0

  function scheduleCallback(_priority: number, work: unknown) {
    const task: Task = { work }
    waitingTasks += 1
    setImmediate(() => {
      bridge.call(() => {
        while (typeof task.work === 'function') {
          task.work = (task.work as (didTimeout: boolean) => unknown)(false)
        }
      })
      waitingTasks -= 1
    })
    return task
  }

  Object.assign(bridge.globals, timers.globals, {
    TextDecoder,
    TextEncoder,
    atob,
    btoa,
    // An unhandled rejection reaches Node, where the test runner fails the test.
    HermesInternal: { hasPromise: () => true, enablePromiseRejectionTracker: noop },
    RN$Bridgeless: true,
    RN$registerCallableModule: noop,
    nativePerformanceNow: Date.now,
    nativeLoggingHook: (text: string, level: number) => {
      if (level >= WARNING_LEVEL) bridge.fault(text)
      else if (process.env.PHONE_LOG) console.log(text)
    },
    nativeRuntimeScheduler: {
      unstable_ImmediatePriority: 1,
      unstable_UserBlockingPriority: 2,
      unstable_NormalPriority: 3,
      unstable_LowPriority: 4,
      unstable_IdlePriority: 5,
      unstable_getCurrentPriorityLevel: () => 3,
      unstable_scheduleCallback: scheduleCallback,
      unstable_cancelCallback: (task: Task) => (task.work = null),
      unstable_shouldYield: () => false,
      unstable_requestPaint: noop,
      unstable_now: Date.now,
    },
  })

  bridge.addTurboModule('NativeReactNativeFeatureFlagsCxx', stub({}))
  bridge.addTurboModule('NativeMicrotasksCxx', {
    queueMicrotask: (callback: Callback) => queueMicrotask(() => bridge.call(callback)),
  })
  bridge.addTurboModule('NativeIdleCallbacksCxx', {
    requestIdleCallback: (callback: Callback) =>
      timers.globals.setTimeout(callback, 1, { didTimeout: false, timeRemaining: () => 50 }),
    cancelIdleCallback: timers.globals.clearTimeout,
  })
  bridge.addTurboModule('ExceptionsManager', {
    reportException({ message, stack }: { message: string; stack: Record<string, string>[] }) {
      const frames = stack.slice(0, 6).map((at) => `${at.methodName} (${at.file}:${at.lineNumber})`)
      bridge.fault([message.slice(0, 1500), ...frames].join('\n  in '))
    },
  })

  return { setTimersPaused: timers.setPaused, isRendering: () => waitingTasks > 0 }
}
