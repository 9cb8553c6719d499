import { randomUUID } from 'node:crypto'
import vm from 'node:vm'
import type { PhoneSystem } from '@dev/bundler/buildPhone'
import { Emitter } from './Emitter'
import { stub } from './stub'

/** One process of the app. It outlasts a restart of the JavaScript. */
export interface AppProcess {
  startUrl?: string
  /** Cleared once the app has taken it. */
  latestUrl?: string
  restart: () => void
}

/** What outlasts the app's process. */
export interface Hardware {
  os: PhoneSystem
  servicesUrl: string
  faults: string[]
  kept: Map<string, unknown>
}

export type Bridge = ReturnType<typeof createBridge>

/** Optional modules that a release build lacks, or whose absence selects plain JavaScript. */
const ABSENT =
  /^(ExpoGo|ExpoUpdates|E(X|xpo)DevLauncher|ExpoModulesCore|NativeModulesProxy|NativeUnimoduleProxy|UIManager|BlobModule|NativePerformanceCxx|Native.*ObserverCxx)$/

/** The registries in which the app looks up native modules. One without a fake does nothing. */
export function createBridge(hardware: Hardware, process: AppProcess) {
  const turboModules = new Map<string, object>()
  const expoModules = new Map<string, object>()
  const quitting = new AbortController()

  function addTurboModule<T extends object>(name: string, members: T) {
    turboModules.set(name, stub(members))
  }

  function addExpoModule<T extends object>(name: string, members: T) {
    const module = stub(Object.assign(new Emitter(), members))
    expoModules.set(name, module)
    return module
  }

  function getTurboModule(name: string) {
    if (!turboModules.has(name) && !ABSENT.test(name)) addTurboModule(name, {})
    return turboModules.get(name) ?? null
  }

  const getExpoModule = (name: string) =>
    ABSENT.test(name) ? undefined : (expoModules.get(name) ?? addExpoModule(name, {}))

  /** The app's global object. */
  const globals: Record<string, unknown> = {
    __turboModuleProxy: getTurboModule,
    nativeModuleProxy: stub({}, (name) => turboModules.get(name)),
    expo: {
      EventEmitter: Emitter,
      NativeModule: class extends Emitter {},
      SharedObject: class extends Emitter {},
      SharedRef: class extends Emitter {},
      uuidv4: randomUUID,
      reloadAppAsync: async () => void setImmediate(process.restart),
      getViewConfig: () => ({ validAttributes: {}, directEventTypes: {} }),
      modules: stub({}, getExpoModule),
    },
  }

  const context = vm.createContext(globals)
  const appJson = vm.runInContext('JSON', context) as JSON

  function fault(problem: unknown) {
    const text = (problem as Error | undefined)?.stack ?? String(problem)
    if (!quitting.signal.aborted && !hardware.faults.includes(text)) hardware.faults.push(text)
  }

  /** Calls into the app, unless it has quit. What the app throws is a fault. */
  function call(callback: () => void) {
    try {
      if (!quitting.signal.aborted) callback()
    } catch (error) {
      fault(error)
    }
  }

  return {
    os: hardware.os,
    process,
    globals,
    context,
    /** A copy in the app's realm, for code that tells plain objects by their prototype. */
    toApp: <T>(data: T) => appJson.parse(JSON.stringify(data)) as T,
    addTurboModule,
    /** The returned module's `emit` sends its events. */
    addExpoModule,
    fault,
    call,
    /** Calls into the app on a later turn, as native code does, also while the screen is locked. */
    later: (callback: () => void) => void setImmediate(() => call(callback)),
    /** Sends a React Native device event, which is also what `NativeEventEmitter` listens to. */
    emit: (name: string, event?: unknown) =>
      call(() => (globals.__rctDeviceEventEmitter as Emitter).emit(name, event)),
    /** State that a restart of the app leaves as it is. */
    keep<T>(name: string, initial: T) {
      if (!hardware.kept.has(name)) hardware.kept.set(name, initial)
      return hardware.kept.get(name) as T
    },
    /** The bundle expects the local services on their usual port; each test has its own. */
    localUrl(url: string) {
      if (!url.startsWith('http://127.0.0.1:')) throw new Error(`${url} is not a local service`)
      return url.replace('http://127.0.0.1:4010', hardware.servicesUrl)
    },
    quitSignal: quitting.signal,
    quit: () => quitting.abort(),
  }
}
