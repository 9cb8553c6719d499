import { useAppSelector } from '@/store/shared/storeHooks'
import { type AppPalette, appPalletDark, appPalletLight as colors } from '@/theme/palettes'
import { useTheme } from '@/theme/ThemeProvider'

/** The colours of a reading page. Only the default theme follows the app's dark or light mode. */
export interface ReaderTheme {
  background: string
  text: string
  /** Small print. */
  quietText: string
  divider: string
  miniPlayerBackground: string
  miniPlayerText: string
  miniPlayerIcons: string
  miniPlayerSettingsMenuIcons: string
  headerTitle: string
  headerIcons: string
  headerBackground: string
  trackBar: string
  /** Behind the verse that is being read aloud. */
  currentVerse: string
  emptyPage: string
  systemBars: 'light' | 'dark'
}

export const whiteTheme: ReaderTheme = {
  background: colors.white,
  text: colors.eightyPercentBlack,
  quietText: colors.fiftyFourPercentBlack,
  divider: colors.fortyPercentBlack,
  miniPlayerBackground: colors.white,
  miniPlayerText: colors.fortyPercentBlack,
  miniPlayerIcons: colors.black,
  miniPlayerSettingsMenuIcons: colors.fortyPercentBlack,
  headerTitle: colors.black,
  headerIcons: colors.fortyPercentBlack,
  headerBackground: colors.white,
  trackBar: colors.twelvePercentBlack,
  currentVerse: colors.chapterTextLight,
  emptyPage: colors.black,
  systemBars: 'dark',
}

const fromPalette = (palette: AppPalette, systemBars: ReaderTheme['systemBars']): ReaderTheme => ({
  background: palette.black,
  text: palette.eightySevenPercentWhite,
  quietText: palette.sixtyPercentWhite,
  divider: palette.fortyPercentBlack,
  miniPlayerBackground: palette.black,
  miniPlayerText: palette.sixtyPercentWhite,
  miniPlayerIcons: palette.white,
  miniPlayerSettingsMenuIcons: palette.white,
  headerTitle: palette.white,
  headerIcons: palette.eightySevenPercentWhite,
  headerBackground: palette.black,
  trackBar: palette.twentyFourPercentWhite,
  currentVerse: palette.chapterTextDark,
  emptyPage: palette.sixtyPercentWhite,
  systemBars,
})

export const defaultTheme = fromPalette(colors, 'light')
const lightDefaultTheme = fromPalette(appPalletDark, 'dark')

export const brandColorTheme: ReaderTheme = {
  ...whiteTheme,
  background: colors.ivory,
  miniPlayerBackground: colors.black,
  miniPlayerText: colors.eightySevenPercentWhite,
  miniPlayerIcons: colors.eightySevenPercentWhite,
  miniPlayerSettingsMenuIcons: colors.fortyPercentWhite,
  headerTitle: colors.white,
  headerIcons: colors.eightySevenPercentWhite,
  headerBackground: colors.brandRed,
  trackBar: colors.twentyFourPercentWhite,
  systemBars: 'light',
}

/** Indexed by the setting `theme`. */
export const CHAPTER_DETAIL_THEMES = [whiteTheme, defaultTheme, brandColorTheme] as const

export function useReaderTheme() {
  const { isLightMode } = useTheme()
  const chosen = useAppSelector((state) => CHAPTER_DETAIL_THEMES[state.settings.theme])
  return chosen === defaultTheme && isLightMode ? lightDefaultTheme : chosen
}
