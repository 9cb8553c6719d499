import type { Canvas, CanvasKit, Color } from 'canvaskit-wasm'
import { type Fonts, SYSTEM_FONT } from './fonts'
import type { PhoneScreen } from './screens'

export interface SystemState {
  isKeyboardOpen: boolean
  /** What the app has asked for. "dark-content" is black. */
  statusBar: { style: string; isHidden: boolean }
}

/** Draws what the system shows over the app: keyboard, status bar, camera and the gesture bar. */
export function createSystemPainter(ck: CanvasKit, fonts: Fonts, screen: PhoneScreen) {
  const { width, height, insets, keyboard } = screen
  const grey = ck.Color(110, 110, 115, 1)

  function drawPill(canvas: Canvas, x: number, y: number, w: number, h: number, color: Color) {
    const paint = new ck.Paint()
    paint.setAntiAlias(true)
    paint.setColor(color)
    const radius = Math.min(h / 2, 18)
    canvas.drawRRect(ck.RRectXY([x, y, x + w, y + h], radius, radius), paint)
  }

  function drawClock(canvas: Canvas, middle: number, color: Color) {
    const textStyle = { color, fontFamilies: [SYSTEM_FONT], fontSize: 15 }
    const style = new ck.ParagraphStyle({ textStyle })
    const builder = ck.ParagraphBuilder.MakeFromFontProvider(style, fonts.provider)
    builder.addText('9:41')
    const paragraph = builder.build()
    paragraph.layout(width)
    canvas.drawParagraph(paragraph, 28, middle - paragraph.getHeight() / 2)
    paragraph.delete()
    builder.delete()
  }

  return function drawSystem(canvas: Canvas, { isKeyboardOpen, statusBar }: SystemState) {
    if (isKeyboardOpen) drawPill(canvas, 0, height - keyboard, width, keyboard, grey)

    const hasIsland = insets.top > 40
    const middle = hasIsland ? 29 : insets.top / 2
    if (!statusBar.isHidden) {
      const color = statusBar.style === 'dark-content' ? ck.BLACK : ck.WHITE
      drawClock(canvas, middle, color)
      drawPill(canvas, width - 52, middle - 5.5, 24, 11, color)
    }
    if (hasIsland) drawPill(canvas, width / 2 - 62, middle - 18, 124, 36, ck.BLACK)
    if (insets.bottom > 0) drawPill(canvas, width / 3, height - 13, width / 3, 5, grey)
  }
}
