import type { Bridge } from '../native/bridge'
import { settingsOf, statusBarOf } from '../native/fakes/fakeDevice'
import { flatten, type View } from '../native/viewTree'
import { findFrames, type Frame } from './frames'
import { type Boxes, isText } from './layOut'
import type { PictureFormat } from './loadCamera'
import { trackScrolling } from './trackScrolling'

const CALM_MS = 400
/** Of a view that is not on the screen. */
const NO_FRAME: Frame = {
  x: 0,
  y: 0,
  width: 0,
  height: 0,
  pageX: 0,
  pageY: 0,
  rootX: 0,
  rootY: 0,
}

/** Knows where each view lies, and tells the app of changes. */
export function trackLayout(
  bridge: Bridge,
  getRoots: () => View[],
  send: (view: View, event: string, payload?: object) => void,
) {
  const { camera } = bridge
  const { width, height, keyboard } = camera.screen
  const { isRTL } = settingsOf(bridge)
  const reported = new Map<number, string>()
  let laidOut: View[] = []
  let boxes: Boxes = new Map()
  let frames = new Map<number, Frame>()
  let changedAt = Date.now()
  let isKeyboardOpen = false

  const scrolling = trackScrolling(
    bridge.os,
    () => boxes,
    (view, event, payload) => bridge.later(() => send(view, event, payload)),
  )

  function update() {
    const roots = getRoots()
    if (laidOut === roots) return
    const before = boxes
    boxes = camera.layOut(roots, isRTL)
    laidOut = roots
    for (const view of flatten(roots)) {
      if (view.props.maintainVisibleContentPosition) scrolling.holdPlace(view, before)
    }
    frames = findFrames(roots, boxes, scrolling.offsetOf)
  }

  function frameOf(view: View) {
    update()
    return frames.get(view.tag) ?? NO_FRAME
  }

  /** The frame of a nested text, which has none of its own, neither here nor natively. */
  function spanFrameOf(span: View) {
    for (const text of flatten(getRoots()).filter(isText)) {
      const { pageX, pageY, width } = frameOf(text)
      const frame = camera.spanFrameOf(text, span, width, boxes.get(text.tag)?.isRTL ?? false)
      if (frame) return { ...frame, pageX: pageX + frame.x, pageY: pageY + frame.y }
    }
    return NO_FRAME
  }

  /** Where a finger touches a view: in its middle. */
  function touchPointOf(view: View) {
    const frame = view.type === 'RCTVirtualText' ? spanFrameOf(view) : frameOf(view)
    const [locationX, locationY] = [frame.width / 2, frame.height / 2]
    const [pageX, pageY] = [frame.pageX + locationX, frame.pageY + locationY]
    return { pageX, pageY, locationX, locationY }
  }

  /** Sends `onLayout` to each view that has moved or changed its size. */
  function report() {
    changedAt = Date.now()
    bridge.later(() => {
      for (const view of flatten(getRoots())) {
        if (!view.props.onLayout) continue
        const { x, y, width, height } = frameOf(view)
        const key = [x, y, width, height].join()
        if (reported.get(view.tag) === key) continue
        reported.set(view.tag, key)
        send(view, 'topLayout', { layout: { x, y, width, height } })
      }
    })
  }

  function scroll(view: View, command: string, values: unknown[]) {
    update()
    scrolling.scroll(view, command, values)
    changedAt = Date.now()
    frames = findFrames(laidOut, boxes, scrolling.offsetOf)
  }

  /** Returns where the keyboard begins. */
  function openKeyboard() {
    isKeyboardOpen = true
    changedAt = Date.now()
    const screenY = height - keyboard
    const endCoordinates = { screenX: 0, screenY, width, height: keyboard }
    const event = { endCoordinates, duration: 250, easing: 'keyboard', isEventFromThisApp: true }
    if (bridge.os === 'ios') bridge.emit('keyboardWillShow', event)
    bridge.emit('keyboardDidShow', event)
    return screenY
  }

  return {
    frameOf,
    touchPointOf,
    report,
    scroll,
    openKeyboard,
    isCalm: () => Date.now() - changedAt > CALM_MS,
    async takePicture(format: PictureFormat) {
      update()
      const images = await camera.loadImages(flatten(getRoots()), bridge.localUrl)
      const { offsetOf } = scrolling
      const statusBar = statusBarOf(bridge)
      return camera.draw(getRoots(), { boxes, offsetOf, images, isKeyboardOpen, statusBar }, format)
    },
  }
}
