import { useAppSelector } from '@/store/shared/storeHooks'
import { appPalletLight as colors } from '@/theme/palettes'

/** The colours of a reading page. They are the reader's choice, the same in both app themes. */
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
  statusBar: 'light' | 'dark'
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
  statusBar: 'dark',
}

export const defaultTheme: ReaderTheme = {
  background: colors.black,
  text: colors.eightySevenPercentWhite,
  quietText: colors.sixtyPercentWhite,
  divider: colors.fortyPercentBlack,
  miniPlayerBackground: colors.black,
  miniPlayerText: colors.sixtyPercentWhite,
  miniPlayerIcons: colors.white,
  miniPlayerSettingsMenuIcons: colors.white,
  headerTitle: colors.white,
  headerIcons: colors.eightySevenPercentWhite,
  headerBackground: colors.black,
  trackBar: colors.twentyFourPercentWhite,
  currentVerse: colors.chapterTextDark,
  emptyPage: colors.sixtyPercentWhite,
  statusBar: 'light',
}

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
  statusBar: 'light',
}

/** Indexed by the setting `theme`. */
export const CHAPTER_DETAIL_THEMES = [whiteTheme, defaultTheme, brandColorTheme] as const

export const useReaderTheme = (): ReaderTheme =>
  useAppSelector((state) => CHAPTER_DETAIL_THEMES[state.settings.theme])
