import { createContext, type ReactNode, use, useEffect, useMemo, useState } from 'react'

import { isRTL } from '@/platform/direction/direction'

import { loadAppFonts } from './fonts'
import { readLightMode, storeLightMode } from './lightMode'
import { type AppPalette, lightTheme, darkTheme } from './palettes'
import { getScaleRatios } from './scale'
import { useAppDimensions } from './useAppDimensions'

interface Theme {
  theme: AppPalette
  isLightMode: boolean
  toggleTheme: () => void
  /** Changes whenever style sheets have to be recomputed. */
  sheetKey: string
}

const ThemeContext = createContext<Theme>({
  theme: darkTheme,
  isLightMode: false,
  toggleTheme() {
    throw new Error('toggleTheme must be used within a ThemeProvider')
  },
  sheetKey: 'default',
})

/**
 * Provides the app's theme. It renders nothing until the stored theme is known, so that the wrong
 * one never flashes; place it above all UI.
 */
export function ThemeProvider({ children }: { children: ReactNode }) {
  const [stored, setStored] = useState<boolean>()
  const [chosen, setChosen] = useState<boolean>()
  const isLightMode = chosen ?? stored

  useEffect(() => {
    const { inTime, eventually } = readLightMode()
    void Promise.all([inTime, loadAppFonts()]).then(async ([first]) => {
      setStored(first)
      setStored(await eventually)
    })
  }, [])

  useAppDimensions()
  const ratios = getScaleRatios()
  const sheetKey = [isLightMode, ratios.width, ratios.height, isRTL()].join()

  const theme = useMemo<Theme>(
    () => ({
      theme: isLightMode ? lightTheme : darkTheme,
      isLightMode: isLightMode === true,
      toggleTheme() {
        storeLightMode(!isLightMode)
        setChosen(!isLightMode)
      },
      sheetKey,
    }),
    [isLightMode, sheetKey],
  )

  return isLightMode === undefined ? null : <ThemeContext value={theme}>{children}</ThemeContext>
}

/** Outside a `ThemeProvider` this is the dark theme. */
export function useTheme() {
  return use(ThemeContext)
}

export function useColors() {
  return use(ThemeContext).theme
}
