import type { ReactNode } from 'react'

import { isIOS } from '../os/os'

/** iOS reports no dismissal for a modal that was unmounted. */
const DISMISSAL_TIMEOUT_MS = 600

interface ModalLayer {
  id: string
  content: ReactNode
  onRequestClose?: () => void
}

/** In the order of opening. The first is the host: its native modal shows them all. */
let layers: ModalLayer[] = []
let dismissal: ReturnType<typeof setTimeout> | undefined
const listeners = new Set<() => void>()

const notify = () => listeners.forEach((listener) => listener())

function endDismissal() {
  clearTimeout(dismissal)
  dismissal = undefined
  notify()
}

/** Undefined while the last host fades out, because iOS would not show the next one yet. */
const getHostId = () => (dismissal === undefined ? layers[0]?.id : undefined)

export const modalStack = {
  getHostId,
  getLayers: () => layers,
  endDismissal,

  subscribe(listener: () => void) {
    listeners.add(listener)
    return () => void listeners.delete(listener)
  },

  /** Waits until iOS can present a sheet of its own. It drops one that opens during a dismissal. */
  whenDismissed: () =>
    new Promise<void>((resolve) => {
      function check() {
        if (dismissal !== undefined) return
        listeners.delete(check)
        resolve()
      }
      listeners.add(check)
      check()
    }),

  /** Opens a layer, or updates it in its place. */
  put(layer: ModalLayer) {
    const index = layers.findIndex(({ id }) => id === layer.id)
    layers = index < 0 ? [...layers, layer] : layers.map((old, n) => (n === index ? layer : old))
    notify()
  },

  remove(id: string) {
    if (isIOS && id === getHostId()) dismissal = setTimeout(endDismissal, DISMISSAL_TIMEOUT_MS)
    layers = layers.filter((layer) => layer.id !== id)
    notify()
  },
}
