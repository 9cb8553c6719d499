import type { HighlightColor, WireHighlight } from '@/core/records/annotation'
import { darkTheme, colorNames } from '@/theme/palettes'

const { yellowHighlight, greenHighlight, blueHighlight, purpleHighlight, redHighlight } = darkTheme

export const usedHighlightColors = colorNames.map(({ color }) => color)

/** Stored colours with a fixed display colour. Any other is shown as the nearest palette colour. */
export const highlightColorMatches: ReadonlyMap<string, string> = new Map([
  ['#87adcc', blueHighlight],
  [yellowHighlight, 'rgba(255,196,69,1)'],
  [greenHighlight, 'rgba(127,215,19,1)'],
  [blueHighlight, 'rgba(4,210,231,1)'],
  [purpleHighlight, 'rgba(221,70,224,1)'],
  [redHighlight, 'rgba(214,0,13,1)'],
])

/** "rgba(4,210,231,1)" → "#04d2e7". */
export function rgbaToHex(color: string) {
  const components = color.replace(/rgba\(|\)/gi, '').split(',', 3)
  return `#${components.map((text) => parseInt(text, 10).toString(16).padStart(2, '0')).join('')}`
}

/** Reads "#abc" and "#aabbcc"; a string of another length is black. */
export function hexToRGB(color: string) {
  const digits = color.length === 4 ? color.slice(1).replace(/./g, '$&$&') : color.slice(1)
  const read = (start: number) =>
    digits.length === 6 ? parseInt(digits.slice(start, start + 2), 16) : 0
  return { r: read(0), g: read(2), b: read(4) }
}

const palette = usedHighlightColors.map((color) => ({ color, ...hexToRGB(color) }))

/** A string that is not a colour becomes yellow. */
function findNearestColor(hex: string) {
  if (!/^#([\da-f]{3}){1,2}$/i.test(hex)) return yellowHighlight
  const { r, g, b } = hexToRGB(hex)
  const distance = (to: (typeof palette)[number]) => Math.hypot(to.r - r, to.g - g, to.b - b)
  return palette.reduce((best, next) => (distance(next) < distance(best) ? next : best)).color
}

export function getDisplayColor(stored: string | null | undefined) {
  const hex = stored?.includes('rgba') ? rgbaToHex(stored) : (stored ?? '')
  return highlightColorMatches.get(hex) ?? findNearestColor(hex)
}

/** Copies of the highlights, each with the palette colour that it is shown in. */
export const mapHighlightColors = <Entry extends WireHighlight>(highlights: Entry[]): Entry[] =>
  highlights.map((entry) => ({
    ...entry,
    highlightedColor: getDisplayColor(entry.highlightedColor),
  }))

/** The service's colours, grouped under the palette colour that is nearest to them. */
export function getClosestColor(colors: HighlightColor[]) {
  const groups: Record<string, string[]> = {}
  for (const { hex } of colors) {
    const color = `#${hex}`
    if (!highlightColorMatches.has(color)) (groups[findNearestColor(color)] ??= []).push(color)
  }
  return groups
}

/** The query parameter that finds every stored colour which is shown as the chosen one. */
export function getColorFilter(chosen: string, colors: HighlightColor[]) {
  const legacy = [...highlightColorMatches].filter(([, shown]) => shown === chosen)
  const nearest = getClosestColor(colors)[chosen] ?? []
  return [...nearest, chosen, ...legacy.map(([stored]) => stored)].join(',')
}
