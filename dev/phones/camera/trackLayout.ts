import type { Bridge } from '../native/bridge'
import { settingsOf, statusBarOf } from '../native/fakes/fakeDevice'
import { isModal, type View } from '../native/viewTree'
import { type Box, type Boxes, isText } from './layOut'
import { type Point, trackScrolling } from './trackScrolling'
import { lengthOf } from './values'

interface Frame extends Point {
  width: number
  height: number
  /** On the screen. */
  pageX: number
  pageY: number
  /** In the root, as if nothing were scrolled or transformed. */
  rootX: number
  rootY: number
}

const CALM_MS = 400
const NOWHERE: Frame = {
  x: 0,
  y: 0,
  width: 0,
  height: 0,
  pageX: 0,
  pageY: 0,
  rootX: 0,
  rootY: 0,
}

/** Knows where each view lies, tells the app of changes, and keeps how far each list is scrolled. */
export function trackLayout(
  bridge: Bridge,
  getRoots: () => View[],
  send: (view: View, event: string, payload?: object) => void,
) {
  const { camera } = bridge
  const { width, height, keyboard } = camera.screen
  const reported = new Map<number, string>()
  let laidOut: View[] | undefined
  let boxes: Boxes = new Map()
  let frames = new Map<number, Frame>()
  let changedAt = Date.now()
  let isKeyboardOpen = false

  const scrolling = trackScrolling(
    () => boxes,
    (view, event, payload) => bridge.later(() => send(view, event, payload)),
  )
  const { isRTL } = settingsOf(bridge)

  function update() {
    const roots = getRoots()
    if (laidOut === roots) return
    const before = boxes
    boxes = camera.layOut(roots, isRTL)
    laidOut = roots
    for (const view of flatten(roots)) {
      if (view.props.maintainVisibleContentPosition) scrolling.holdPlace(view, before)
    }
    place()
  }

  function place() {
    frames = new Map()
    const visit = (view: View, page: Point, root: Point) => {
      const box = boxes.get(view.tag)
      if (!box) return
      const { x, y, width, height } = box
      const shift = translationOf(view, box)
      const from = isModal(view) ? { x: 0, y: 0 } : page
      const [pageX, pageY] = [from.x + x + shift.x, from.y + y + shift.y]
      const [rootX, rootY] = [root.x + x, root.y + y]
      frames.set(view.tag, { x, y, width, height, pageX, pageY, rootX, rootY })
      const offset = scrolling.offsetOf(view)
      for (const child of view.children) {
        visit(child, { x: pageX - offset.x, y: pageY - offset.y }, { x: rootX, y: rootY })
      }
    }
    for (const root of laidOut ?? []) visit(root, { x: 0, y: 0 }, { x: 0, y: 0 })
  }

  function frameOf(view: View) {
    update()
    return frames.get(view.tag) ?? NOWHERE
  }

  /** The middle of a view. A nested text has no frame of its own, neither here nor natively. */
  function pointOn(view: View): Point {
    const frame = frameOf(view)
    if (view.type !== 'RCTVirtualText') {
      return { x: frame.pageX + frame.width / 2, y: frame.pageY + frame.height / 2 }
    }
    for (const text of flatten(getRoots()).filter(isText)) {
      const { pageX, pageY, width } = frameOf(text)
      const span = camera.spanOf(text, view, width, boxes.get(text.tag)?.isRTL ?? false)
      if (!span) continue
      return { x: pageX + span.x + span.width / 2, y: pageY + span.y + span.height / 2 }
    }
    return { x: 0, y: 0 }
  }

  /** Sends `onLayout` to each view that has moved or changed its size. */
  function report() {
    changedAt = Date.now()
    bridge.later(() => {
      for (const view of flatten(getRoots())) {
        if (!view.props.onLayout) continue
        const { x, y, width, height } = frameOf(view)
        const layout = { x, y, width, height }
        const key = JSON.stringify(layout)
        if (reported.get(view.tag) === key) continue
        reported.set(view.tag, key)
        send(view, 'topLayout', { layout })
      }
    })
  }

  function scroll(view: View, command: string, values: unknown[]) {
    update()
    scrolling.scroll(view, command, values)
    changedAt = Date.now()
    place()
  }

  /** Opens or closes the keyboard, and tells the app as the system does. */
  function setKeyboard(isOpen: boolean) {
    isKeyboardOpen = isOpen
    changedAt = Date.now()
    const shown = isOpen ? keyboard : 0
    const endCoordinates = { screenX: 0, screenY: height - shown, width, height: shown }
    const name = isOpen ? 'Show' : 'Hide'
    const event = { endCoordinates, duration: 250, easing: 'keyboard', isEventFromThisApp: true }
    if (bridge.os === 'ios') bridge.emit(`keyboardWill${name}`, event)
    bridge.emit(`keyboardDid${name}`, event)
  }

  return {
    setKeyboard,
    report,
    frameOf,
    pointOn,
    scroll,
    isCalm: () => Date.now() - changedAt > CALM_MS,
    async takePicture() {
      update()
      const images = await camera.loadImages(flatten(getRoots()), bridge.localUrl)
      return camera.draw(getRoots(), {
        boxes,
        offsetOf: scrolling.offsetOf,
        images,
        isKeyboardOpen,
        statusBar: statusBarOf(bridge),
      })
    },
  }
}

const flatten = (views: View[]): View[] =>
  views.flatMap((view) => [view, ...flatten(view.children)])

/** How far a `transform` moves a view. Its scale and rotation are left out. */
function translationOf({ props }: View, { width, height }: Box) {
  const steps = Array.isArray(props.transform) ? (props.transform as View['props'][]) : []
  return steps.reduce<Point>(
    ({ x, y }, { translateX = 0, translateY = 0 }) => ({
      x: x + lengthOf(translateX, width),
      y: y + lengthOf(translateY, height),
    }),
    { x: 0, y: 0 },
  )
}
