import type { Bridge } from '../bridge'

interface PanConfig {
  enabled?: boolean
  activateAfterLongPress?: number
  activeOffsetXStart?: number
  activeOffsetXEnd?: number
  failOffsetYStart?: number
  failOffsetYEnd?: number
}

const STATES = { UNDETERMINED: 0, FAILED: 1, BEGAN: 2, CANCELLED: 3, ACTIVE: 4, END: 5 }
type State = keyof typeof STATES

interface Handler {
  tag: number
  config: PanConfig
  viewTag?: number
  state: State
}

interface Point {
  pageX: number
  pageY: number
}

/** A finger that moves further than this makes no long press. */
const SLOP = 8

type SendEvent = (viewTag: number, eventName: string, event: Record<string, number>) => void

/** Recognises drags with one finger, the only gestures for which the app has handlers. */
export function fakeGestures(bridge: Bridge, sendEvent: SendEvent) {
  const handlers = new Map<number, Handler>()

  bridge.addTurboModule('RNGestureHandlerModule', {
    createGestureHandler(name: string, tag: number, config: PanConfig) {
      if (name !== 'PanGestureHandler') bridge.fault(`No fake recognises the gestures of ${name}`)
      handlers.set(tag, { tag, config, state: 'UNDETERMINED' })
    },
    setGestureHandlerConfig(tag: number, config: PanConfig) {
      const handler = handlers.get(tag)
      if (handler) handler.config = config
    },
    attachGestureHandler(tag: number, viewTag: number) {
      const handler = handlers.get(tag)
      if (handler) handler.viewTag = viewTag
    },
    dropGestureHandler: (tag: number) => void handlers.delete(tag),
  })

  return {
    /**
     * Puts a finger down on nested views, the innermost first. `onActive` is called once a handler
     * takes the touch away from React.
     */
    begin(viewTags: number[], start: Point, onActive: () => void) {
      let [origin, last] = [start, start]
      const candidates = viewTags.flatMap((viewTag) =>
        [...handlers.values()].filter(
          (handler) => handler.viewTag === viewTag && handler.config.enabled !== false,
        ),
      )

      const getEvent = (velocityX = 0) => ({
        absoluteX: last.pageX,
        absoluteY: last.pageY,
        translationX: last.pageX - origin.pageX,
        translationY: last.pageY - origin.pageY,
        velocityX,
        velocityY: 0,
      })

      function setState(handler: Handler, state: State, velocityX?: number) {
        const [from, target] = [STATES[handler.state], handler.viewTag]
        handler.state = state
        const change = { handlerTag: handler.tag, target, state: STATES[state], oldState: from }
        bridge.emit('onGestureHandlerStateChange', { ...getEvent(velocityX), ...change })
      }

      function activate(handler: Handler) {
        for (const other of candidates) {
          if (other !== handler && other.state === 'BEGAN') setState(other, 'CANCELLED')
        }
        // The translation is measured from where the handler takes over.
        origin = last
        onActive()
        setState(handler, 'ACTIVE')
      }

      function decide(handler: Handler) {
        const { config } = handler
        const [x, y] = [last.pageX - origin.pageX, last.pageY - origin.pageY]
        const { failOffsetYStart = -Infinity, failOffsetYEnd = Infinity } = config
        const { activeOffsetXStart = -Infinity, activeOffsetXEnd = Infinity } = config
        const isTooFar = config.activateAfterLongPress && Math.hypot(x, y) > SLOP
        if (isTooFar || y < failOffsetYStart || y > failOffsetYEnd) setState(handler, 'FAILED')
        else if (x < activeOffsetXStart || x > activeOffsetXEnd) activate(handler)
      }

      for (const handler of candidates) {
        setState(handler, 'BEGAN')
        const { activateAfterLongPress } = handler.config
        if (!activateAfterLongPress) continue
        setTimeout(() => {
          if (handler.state === 'BEGAN') activate(handler)
        }, activateAfterLongPress)
      }

      return {
        move(to: Point) {
          last = to
          for (const handler of candidates) if (handler.state === 'BEGAN') decide(handler)
          const active = candidates.find(({ state }) => state === 'ACTIVE')
          if (active?.viewTag) sendEvent(active.viewTag, 'onGestureHandlerEvent', getEvent())
        },
        /** Lifts the finger, unless the system takes the drag away. */
        end(how: 'END' | 'CANCELLED', velocityX: number) {
          for (const handler of candidates) {
            if (handler.state === 'ACTIVE') setState(handler, how, velocityX)
            if (handler.state === 'BEGAN') setState(handler, 'FAILED')
            handler.state = 'UNDETERMINED'
          }
        },
      }
    },
  }
}
