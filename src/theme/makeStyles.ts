import { type ImageStyle, StyleSheet, type TextStyle, type ViewStyle } from 'react-native'

import type { AppPalette } from './palettes'
import { useTheme } from './ThemeProvider'

type Sheet = Record<string, ViewStyle | TextStyle | ImageStyle>

/**
 * Turns a style sheet into a hook. The sheet is built once for all its users, and again only when
 * the theme, the scale or the direction changes.
 *
 *     const useStyles = makeStyles((colors) => ({ row: { padding: s(16), color: colors.text } }))
 */
export function makeStyles<T extends Sheet>(build: (colors: AppPalette) => T & Sheet) {
  let cached: { key: string; sheet: T } | undefined

  function getSheet(key: string, colors: AppPalette) {
    if (cached?.key !== key) cached = { key, sheet: StyleSheet.create(build(colors)) }
    return cached.sheet
  }

  return function useStyles(): T {
    const { theme, sheetKey } = useTheme()
    return getSheet(sheetKey, theme)
  }
}
