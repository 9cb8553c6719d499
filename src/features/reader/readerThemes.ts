import { useAppSelector } from '@/store/shared/storeHooks'
import { type AppPalette, lightTheme, darkTheme as colors } from '@/theme/palettes'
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
  text: '#424346',
  quietText: '#0000008A',
  divider: colors.muted,
  miniPlayerBackground: colors.white,
  miniPlayerText: colors.muted,
  miniPlayerIcons: colors.page,
  miniPlayerSettingsMenuIcons: colors.muted,
  headerTitle: colors.page,
  headerIcons: colors.muted,
  headerBackground: colors.white,
  trackBar: colors.paleGrey,
  currentVerse: colors.paleGrey,
  emptyPage: colors.page,
  systemBars: 'dark',
}

const fromPalette = (palette: AppPalette, systemBars: ReaderTheme['systemBars']): ReaderTheme => ({
  background: palette.page,
  text: palette.bodyText,
  quietText: palette.secondaryText,
  divider: palette.muted,
  miniPlayerBackground: palette.page,
  miniPlayerText: palette.secondaryText,
  miniPlayerIcons: palette.text,
  miniPlayerSettingsMenuIcons: palette.text,
  headerTitle: palette.text,
  headerIcons: palette.bodyText,
  headerBackground: palette.page,
  trackBar: palette.outline,
  currentVerse: palette.currentVerse,
  emptyPage: palette.secondaryText,
  systemBars,
})

export const defaultTheme = fromPalette(colors, 'light')
const lightDefaultTheme = fromPalette(lightTheme, 'dark')

export const brandColorTheme: ReaderTheme = {
  ...whiteTheme,
  background: colors.ivory,
  miniPlayerBackground: colors.page,
  miniPlayerText: colors.bodyText,
  miniPlayerIcons: colors.bodyText,
  miniPlayerSettingsMenuIcons: colors.faintText,
  headerTitle: colors.text,
  headerIcons: colors.bodyText,
  headerBackground: colors.brand,
  trackBar: colors.outline,
  systemBars: 'light',
}

/** Indexed by the setting `theme`. */
export const CHAPTER_DETAIL_THEMES = [whiteTheme, defaultTheme, brandColorTheme] as const

export function useReaderTheme() {
  const { isLightMode } = useTheme()
  const chosen = useAppSelector((state) => CHAPTER_DETAIL_THEMES[state.settings.theme])
  return chosen === defaultTheme && isLightMode ? lightDefaultTheme : chosen
}
