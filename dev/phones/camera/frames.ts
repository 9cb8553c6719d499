import { isModal, type View } from '../native/viewTree'
import type { Box, Boxes } from './layOut'
import { lengthOf } from './values'

export interface Point {
  x: number
  y: number
}

/** What `measure` and its like tell about a view. */
export interface Frame extends Point {
  width: number
  height: number
  /** On the screen. */
  pageX: number
  pageY: number
  /** In the root, as if nothing were scrolled or transformed. */
  rootX: number
  rootY: number
}

const ORIGIN: Point = { x: 0, y: 0 }

/** How far a `transform` moves a view. Its scale and rotation are left out. */
function translationOf({ props }: View, { width, height }: Box): Point {
  const steps = (props.transform ?? []) as View['props'][]
  return steps.reduce<Point>(
    ({ x, y }, { translateX = 0, translateY = 0 }) => ({
      x: x + lengthOf(translateX, width),
      y: y + lengthOf(translateY, height),
    }),
    ORIGIN,
  )
}

export function findFrames(roots: View[], boxes: Boxes, offsetOf: (view: View) => Point) {
  const frames = new Map<number, Frame>()

  function visit(view: View, page: Point, root: Point) {
    const box = boxes.get(view.tag)
    if (!box) return
    const { x, y, width, height } = box
    const shift = translationOf(view, box)
    // A modal has a window of its own.
    const from = isModal(view) ? ORIGIN : page
    const [pageX, pageY] = [from.x + x + shift.x, from.y + y + shift.y]
    const [rootX, rootY] = [root.x + x, root.y + y]
    frames.set(view.tag, { x, y, width, height, pageX, pageY, rootX, rootY })
    const offset = offsetOf(view)
    for (const child of view.children) {
      visit(child, { x: pageX - offset.x, y: pageY - offset.y }, { x: rootX, y: rootY })
    }
  }

  for (const root of roots) visit(root, ORIGIN, ORIGIN)
  return frames
}
