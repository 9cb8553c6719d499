type Listener = (event: unknown) => void

const registry = new WeakMap<object, Map<string, Set<Listener>>>()

function listenersOf(emitter: object, name: string) {
  const byName = registry.get(emitter) ?? new Map<string, Set<Listener>>()
  const listeners = byName.get(name) ?? new Set()
  registry.set(emitter, byName.set(name, listeners))
  return listeners
}

/** The native base class of Expo's modules and shared objects. The app's code extends it. */
export class Emitter {
  addListener(name: string, listener: Listener) {
    listenersOf(this, name).add(listener)
    return { remove: () => this.removeListener(name, listener) }
  }

  removeListener(name: string, listener: Listener) {
    listenersOf(this, name).delete(listener)
  }

  removeAllListeners(name: string) {
    listenersOf(this, name).clear()
  }

  emit(name: string, event?: unknown) {
    for (const listener of [...listenersOf(this, name)]) listener(event)
  }

  release() {
    registry.delete(this)
  }
}
