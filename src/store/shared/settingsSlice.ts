import { ratingThresholds } from '@/core/constants'
import type { Failure } from '@/core/failure'
import { createReducer, processReducers } from '@/core/reducerUtils'
import type { LocaleKey } from '@/i18n/translationInfo'
import { ms } from '@/theme/scale'

export interface Engagement {
  launchedCounter: number
  /** The last distinct days of the year on which a launch was counted. */
  daysLaunched: number[]
  hasRated: boolean
  error: false
  /** The app version at which the rating dialog was last dismissed. */
  lastVersion: string | null
}

/** Of the audio, as a factor. */
export const MIN_SPEED = 0.1
export const MAX_SPEED = 2

export interface AppSettings {
  /** Opening a chapter from a list goes to the verse grid first. */
  verseSelector: boolean
  /** A guest's name in the faith decision; account holders keep theirs in the profile. */
  name: string
  /** A guest's decision date. */
  date: string
  isLightMode: boolean
  /** Set when a verse is opened directly; the reader clears it once it has scrolled there. */
  allowVerseNavigation: boolean
  allowNotifications: boolean
  receivePlanReminders: boolean
  /** Empty while the interface follows the device's language. */
  userSetLanguage: LocaleKey | ''
  /** The interface language's three-letter code. */
  displayLanguageLocale: string
  displayLanguageName: string
  displayLanguage6391: LocaleKey
  dramaticReading: boolean
  fontSize: number
  /** Index into the reader's font families. */
  fontFamily: number
  autoScroll: boolean
  justifiedText: boolean
  oneVersePerLine: boolean
  /** The reader hides verse numbers. */
  readerMode: boolean
  canShowMiniPlayer: boolean
  areTabsShown: boolean
  /** When the sleep timer ends, in ms since the epoch. */
  sleepTimeDate: number | false
  /** The reader's theme: white, default or brand-coloured. */
  theme: '0' | '1' | '2'
  audioSpeed: number
  showTutorial: boolean
  isOldDevice: boolean
  engagement: Engagement
}

declare module '@/core/actions' {
  interface ActionPayloads {
    UPDATE_APP_SETTINGS: { newSettings: Partial<AppSettings> }
    /** The language now shown; `chosen` when the user picked it. */
    SET_LANGUAGE: { chosen?: LocaleKey; locale: LocaleKey; iso: string; languageName: string }
    INCREMENT_ENGAGEMENT: undefined
    HANDLE_RATE_APP_SHOW: { version: string }
    CLEAR_ENGAGEMENT: undefined
    HANDLE_APP_RATED: undefined
    SEND_REVIEW_SUCCESS: undefined
    SEND_REVIEW_FAILED: { error: Failure }
  }
}

const DAY = 24 * 60 * 60 * 1000

function getDayOfYear() {
  const now = new Date()
  const year = now.getFullYear()
  return (Date.UTC(year, now.getMonth(), now.getDate()) - Date.UTC(year, 0, 0)) / DAY
}

export const initialState: AppSettings = {
  verseSelector: true,
  name: '',
  date: '',
  isLightMode: false,
  allowVerseNavigation: false,
  allowNotifications: false,
  receivePlanReminders: false,
  userSetLanguage: '',
  displayLanguageLocale: 'eng',
  displayLanguageName: 'English',
  displayLanguage6391: 'en',
  dramaticReading: true,
  fontSize: ms(16),
  fontFamily: 0,
  autoScroll: true,
  justifiedText: false,
  oneVersePerLine: true,
  readerMode: false,
  canShowMiniPlayer: true,
  areTabsShown: false,
  sleepTimeDate: false,
  theme: '1',
  audioSpeed: 1,
  showTutorial: true,
  isOldDevice: false,
  engagement: {
    launchedCounter: 0,
    daysLaunched: [getDayOfYear()],
    hasRated: false,
    error: false,
    lastVersion: null,
  },
}

export const settingsReducer = processReducers(initialState, [
  createReducer<AppSettings>({
    UPDATE_APP_SETTINGS(settings, { newSettings }) {
      Object.assign(settings, newSettings)
    },
    // Earlier versions left a guest's decision here when they signed in. The next guest must not see it.
    LOG_OUT(settings) {
      settings.name = ''
      settings.date = ''
    },
    SET_LANGUAGE(settings, { chosen, locale, iso, languageName }) {
      if (chosen) settings.userSetLanguage = chosen
      settings.displayLanguage6391 = locale
      settings.displayLanguageLocale = iso
      settings.displayLanguageName = languageName
    },
    INCREMENT_ENGAGEMENT({ engagement }) {
      const days = new Set([...engagement.daysLaunched, getDayOfYear()])
      engagement.launchedCounter += 1
      engagement.daysLaunched = [...days].slice(-ratingThresholds.minDistinctDays)
    },
    HANDLE_RATE_APP_SHOW({ engagement }, { version }) {
      engagement.lastVersion = version
    },
    CLEAR_ENGAGEMENT(settings) {
      settings.engagement = initialState.engagement
    },
    HANDLE_APP_RATED({ engagement }) {
      engagement.hasRated = true
    },
    SEND_REVIEW_SUCCESS({ engagement }) {
      engagement.hasRated = true
    },
    SEND_REVIEW_FAILED({ engagement }) {
      engagement.hasRated = false
    },
  }),
])
