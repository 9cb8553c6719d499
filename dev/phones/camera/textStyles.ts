import type { CanvasKit, StrutStyle, TextStyle } from 'canvaskit-wasm'
import type { PhoneSystem } from '@dev/bundler/buildPhone'
import type { Props } from '../native/viewTree'
import { FALLBACK_FONTS, type Fonts, SYSTEM_FONT } from './fonts'
import { colorOf, textOrEmpty } from './values'

const DEFAULT_SIZE = 14

const VARIANTS: Record<string, string> = {
  'lining-nums': 'lnum',
  'oldstyle-nums': 'onum',
  'proportional-nums': 'pnum',
  'small-caps': 'smcp',
  'tabular-nums': 'tnum',
}

const weightOf = ({ fontWeight }: Props) =>
  fontWeight === 'bold' ? 700 : Number(fontWeight) || 400

/** Turns the style of a text into Skia's. */
export function createTextStyles(ck: CanvasKit, os: PhoneSystem, fonts: Fonts) {
  /** Android finds a loaded font only under the normal style, and else takes its own. */
  function familyOf(style: Props) {
    const family = textOrEmpty(style.fontFamily)
    const isStyled = weightOf(style) >= 700 || style.fontStyle === 'italic'
    return fonts.weightOf(family) && !(os === 'android' && isStyled) ? family : SYSTEM_FONT
  }

  const decorationOf = (lines: string) =>
    (lines.includes('underline') ? ck.UnderlineDecoration : 0) |
    (lines.includes('line-through') ? ck.LineThroughDecoration : 0)

  function sizeOf({ fontSize = DEFAULT_SIZE, lineHeight }: Props) {
    const size = { fontSize: Number(fontSize) }
    if (lineHeight === undefined) return size
    return { ...size, heightMultiplier: Number(lineHeight) / size.fontSize, halfLeading: true }
  }

  return {
    textStyleOf(style: Props): TextStyle {
      const family = familyOf(style)
      const variants = (style.fontVariant ?? []) as string[]
      const color = colorOf(style.color) ?? ck.BLACK
      return new ck.TextStyle({
        ...sizeOf(style),
        color,
        fontFamilies: [family, ...FALLBACK_FONTS],
        // Letters that a font lacks come from the system's, in the same weight.
        fontStyle: {
          weight: { value: fonts.weightOf(family) ?? weightOf(style) },
          slant: style.fontStyle === 'italic' ? ck.FontSlant.Italic : ck.FontSlant.Upright,
        },
        fontFeatures: variants.flatMap((name) =>
          VARIANTS[name] ? { name: VARIANTS[name], value: 1 } : [],
        ),
        letterSpacing: Number(style.letterSpacing ?? 0),
        decoration: decorationOf(textOrEmpty(style.textDecorationLine)),
        decorationColor: colorOf(style.textDecorationColor) ?? color,
        decorationThickness: 1,
      })
    },
    /** Natively a line's height is fixed, whatever the fonts and sizes of its spans. */
    strutStyleOf(style: Props): StrutStyle | undefined {
      if (style.lineHeight === undefined) return undefined
      const fontFamilies = [familyOf(style)]
      return { ...sizeOf(style), strutEnabled: true, forceStrutHeight: true, fontFamilies }
    },
  }
}
