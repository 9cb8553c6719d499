import { processColor } from 'react-native'

import { darkTheme } from '@/theme/palettes'

/** Above this, the app's dark teal reads well; below the other, white reads better than black. */
const BRIGHT = 0.3
const DARK = 0.18

function toChannels(color: string) {
  const argb = processColor(color)
  if (typeof argb !== 'number') return undefined
  const at = (shift: number) => ((argb >>> shift) & 0xff) / 0xff
  return { alpha: at(24), red: at(16), green: at(8), blue: at(0) }
}

const toLinear = (value: number) =>
  value <= 0.04045 ? value / 12.92 : ((value + 0.055) / 1.055) ** 2.4

/** A highlight's background with a readable text colour; undefined for an invalid colour. */
export function getHighlightStyle(highlightColor: string | undefined, pageColor: string) {
  const highlight = highlightColor ? toChannels(highlightColor) : undefined
  const page = highlight && toChannels(pageColor)
  if (!highlight || !page) return undefined

  const seen = (channel: 'red' | 'green' | 'blue') =>
    toLinear(highlight[channel] * highlight.alpha + page[channel] * (1 - highlight.alpha))
  const luminance = 0.2126 * seen('red') + 0.7152 * seen('green') + 0.0722 * seen('blue')
  const darkText = luminance > BRIGHT ? darkTheme.page : '#000000'

  return {
    backgroundColor: highlightColor,
    color: luminance < DARK ? darkTheme.white : darkText,
  }
}
