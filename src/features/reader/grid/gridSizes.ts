import { layout } from '@/theme/layout'
import { getAppDimensions, MAX_COLUMN_WIDTH, ms } from '@/theme/scale'

export const COLUMNS = 5

/** On each side of a cell. */
export const getCellMargin = () => ms(4)

/** Makes a row of cells as wide as the other content of a screen. */
export function getCellWidth() {
  const width = Math.min(getAppDimensions().width, MAX_COLUMN_WIDTH) - 2 * layout.SCREEN_MARGIN
  return (width + 2 * getCellMargin()) / COLUMNS - 2 * getCellMargin()
}
