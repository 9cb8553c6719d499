import { setImmediate, setTimeout } from 'node:timers/promises'
import type { launchApp } from '../native/launchApp'
import { findPath, type View } from '../native/viewTree'

const DRAG_STEPS = 10
const FRAME_MS = 16

type TouchEvent = 'topTouchStart' | 'topTouchMove' | 'topTouchEnd' | 'topTouchCancel'
type Send = (view: View, event: string, payload: object) => Promise<void>

/** The finger that presses and drags the views of the running app. */
export function createFinger(app: () => ReturnType<typeof launchApp>, send: Send) {
  /** Sends a touch event to React, by default at the middle of the view. */
  function touch(view: View, event: TouchEvent, point = app().views.layout.touchPointOf(view)) {
    const finger = { ...point, identifier: 0, target: view.tag, timestamp: Date.now() }
    const touches = /Start|Move/.test(event) ? [finger] : []
    return send(view, event, { ...finger, touches, changedTouches: [finger] })
  }

  /** Puts the finger on a view, and returns the functions that move and lift it. */
  async function putDown(view: View) {
    const { views, fakes, bridge } = app()
    const start = views.layout.touchPointOf(view)
    let point = start
    /** A native gesture handler has taken over, and React gets no further touches. */
    let isTaken = false
    await touch(view, 'topTouchStart', start)
    const gesture = fakes.gestures.begin(findPath(views.roots(), view.tag), start, () => {
      isTaken = true
      bridge.later(() => void touch(view, 'topTouchCancel', point))
    })

    async function end(how: 'END' | 'CANCELLED', speed = 0) {
      gesture.end(how, speed)
      if (!isTaken) await touch(view, how === 'END' ? 'topTouchEnd' : 'topTouchCancel', point)
      await setImmediate()
    }

    return {
      /** Moves the finger to this distance from where it was put down. */
      async moveTo({ x = 0, y = 0 }) {
        const from = point
        const to = { pageX: start.pageX + x, pageY: start.pageY + y }
        for (let step = 1; step <= DRAG_STEPS; step++) {
          const part = step / DRAG_STEPS
          point = {
            ...start,
            pageX: from.pageX + (to.pageX - from.pageX) * part,
            pageY: from.pageY + (to.pageY - from.pageY) * part,
          }
          gesture.move(point)
          if (!isTaken) await touch(view, 'topTouchMove', point)
          await setTimeout(FRAME_MS)
        }
      },
      /** `speed` is that of a flick to the right, in points per second. */
      lift: (speed?: number) => end('END', speed),
      /** Ends the drag as the system does when a call comes in. */
      cancel: () => end('CANCELLED'),
    }
  }

  return { touch, putDown }
}
