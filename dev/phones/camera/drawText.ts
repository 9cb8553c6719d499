import type { Canvas, CanvasKit } from 'canvaskit-wasm'
import type { View } from '../native/viewTree'
import { type Box, isInput } from './layOut'
import type { Typesetter } from './typesetter'
import { textOrEmpty } from './values'

/** How much of the free height is above the text. */
const SHARE_ABOVE: Record<string, number> = { center: 0.5, middle: 0.5, bottom: 1 }
/** Rounding must not wrap a line that fits. */
const TOLERANCE = 0.05

function verticalAlignmentOf({ type, props }: View) {
  const isMultilineOnIos = type !== 'AndroidTextInput' && Boolean(props.multiline)
  const byDefault = type.includes('TextInput') && !isMultilineOnIos ? 'center' : 'top'
  return textOrEmpty(props.textAlignVertical ?? props.verticalAlign ?? byDefault)
}

/** Draws the text of a text view or field within its padding. */
export function drawText(
  ck: CanvasKit,
  canvas: Canvas,
  typesetter: Typesetter,
  view: View,
  { width, height, border, padding, isRTL }: Box,
) {
  const left = border.left + padding.left
  const top = border.top + padding.top
  const paragraph = typesetter.paragraphOf(view, isRTL)
  paragraph.layout(width - left - border.right - padding.right + TOLERANCE)
  const free = height - top - border.bottom - padding.bottom - paragraph.getHeight()
  const above = free * (SHARE_ABOVE[verticalAlignmentOf(view)] ?? 0)

  canvas.save()
  if (isInput(view)) canvas.clipRect([0, 0, width, height], ck.ClipOp.Intersect, true)
  canvas.translate(left, top + (isInput(view) ? Math.max(0, above) : above))
  for (const { rect, color } of typesetter.backgroundsOf(view, isRTL)) {
    const paint = new ck.Paint()
    paint.setColor(color)
    canvas.drawRect(rect, paint)
  }
  canvas.drawParagraph(paragraph, 0, 0)
  canvas.restore()
}
