const EDGE_MARGIN = 10

/** The left edge of a tooltip that is centred on `centre` as far as the screen allows. */
export function placeTooltip(centre: number, width: number, screenWidth: number) {
  const left = centre - width / 2
  if (left < EDGE_MARGIN) return EDGE_MARGIN
  return left + width > screenWidth ? screenWidth - width - EDGE_MARGIN : left
}
