import {
  namedValues,
  type AuthTypes,
  type FilmTypes,
  type PlanPlaylistReaderTypes,
  type SearchTypes,
} from './appTypes'
import type { FeaturedFilm } from './featuredFilms'
import type { AnnotationId, WireNote } from './records/annotation'
import type { WireBible } from './records/bible'
import type { FilmClip } from './records/film'
import type { Country, Language } from './records/geography'
import type { NewItem } from './records/playlist'
import type { Author, User } from './records/user'

export const Routes = namedValues(
  'SWITCH_APP',
  'SWITCH_AUTH',
  'INITIAL',
  'AUTH',
  'AUTH_MODAL',
  'TABBED_APP',
  'TABS_DISCOVER',
  'TABS_BIBLE',
  'TABS_LIBRARY',
  'TABS_ACCOUNT',
  'DISCOVER',
  'DISCOVER_SEARCH',
  'DISCOVER_ALL_COUNTRIES',
  'DISCOVER_ALL_LANGUAGES',
  'DISCOVER_ALL_FEATURED_PLAYLISTS',
  'DISCOVER_ALL_FEATURED_PLANS',
  'DISCOVER_COUNTRY_DETAIL',
  'DISCOVER_LANGUAGE_DETAIL',
  'DISCOVER_PLAN_DETAILS',
  'DISCOVER_PLAYLIST_DETAILS',
  'DISCOVER_DONATE_DETAIL',
  'DISCOVER_FILM_DETAIL',
  'DISCOVER_FILM_DESCRIPTION',
  'DISCOVER_DECISION',
  'DISCOVER_FEATURED_COLLECTIONS',
  'MY_BIBLE',
  'MY_BIBLE_SEARCH',
  'MY_BIBLE_SEARCH_PLAYLIST_DETAILS',
  'CHAPTER_SELECT',
  'VERSE_SELECT',
  'CHAPTER_DETAIL',
  'CHAPTER_SETTINGS',
  'CHAPTER_DETAIL_NOTE_EDIT',
  'ADD_TO_PLAYLIST',
  'PLAYLIST_EDIT_MODAL',
  'ADD_TO_PLAN',
  'ADD_TO_PLAN_DAY',
  'PLAN_EDIT_MODAL',
  'CHAPTER_COPYRIGHT',
  'MY_LIBRARY',
  'MY_LIBRARY_SEARCH',
  'NOTES_INDEX',
  'NOTES_DETAILS',
  'NOTE_EDIT',
  'BOOKMARKS_INDEX',
  'HIGHLIGHTS_INDEX',
  'PERSONAL_WITNESSING',
  'PLAYLIST_INDEX',
  'PLAYLISTS_FEATURED',
  'PLAYLIST_DETAILS',
  'PLAYLIST_EDIT',
  'PLANS_INDEX',
  'PLANS_FEATURED',
  'PLAN_DETAILS',
  'PLAN_EDIT',
  'PLAN_DAY_EDIT',
  'TRANSLATE',
  'TRANSLATE_LANGUAGE_INDEX',
  'TRANSLATE_LANGUAGE_DETAIL',
  'DOWNLOADS_INDEX',
  'DOWNLOAD_BIBLE_DETAIL',
  'DOWNLOAD_BOOK_DETAIL',
  'SELECT_BIBLE',
  'SELECT_BIBLE_INDEX',
  'SELECT_BIBLE_LANGUAGE',
  'SELECT_BIBLE_COUNTRY',
  'ACCOUNT',
  'EDIT_ACCOUNT',
  'RESET_PASSWORD',
  'ACCOUNT_ABOUT_BIBLE',
  'ACCOUNT_DISPLAY_LANGUAGE',
  'ACCOUNT_CHAPTER_SETTINGS',
  'VIDEO_SCREEN',
  'TEMPORARY_PLAYLIST',
  'TEMPORARY_PLAN',
  'PLAN_PLAYLIST_READER',
)

export type RouteName = keyof typeof Routes

export type TabName = Extract<RouteName, `TABS_${string}`>

type AuthParams = { type?: AuthTypes; isModal?: boolean } | undefined

/** `type` comes from the stack. With `lastRoute` "MY_BIBLE", the back button leads there. */
type SearchParams = { type?: SearchTypes; lastRoute?: RouteName } | undefined

/** While a Bible is being chosen for a translation, it goes to this instead of becoming My Bible. */
type TranslationParams = { onBibleSelectedToTranslate?: (bible: WireBible) => void }

type CountryParams = TranslationParams & {
  country: Pick<Country, 'name' | 'codes'>
  showHeading?: boolean
  isSelecting?: boolean
}

type LanguageParams = TranslationParams & {
  /** A language for the Gospel Films also has the `bibles` with films. */
  language: Pick<Language, 'id' | 'iso' | 'name' | 'autonym'> & Partial<Pick<Language, 'bibles'>>
  showHeader?: boolean
  hideShare?: boolean
  /** The chosen Bible becomes that of the Gospel Films instead of My Bible. */
  isSelectingGospelFilmBible?: boolean
  isSelecting?: boolean
}

type LanguagesParams = {
  title?: string
  /** Gets the pressed language instead of its page being opened. */
  onSelectLanguage?: (language: LanguageParams['language']) => void
  /** The choice of a film's language: of the Gospel Films, or else of the JESUS film. */
  settingFilmLanguage?: boolean
  isGospelFilms?: boolean
}

type PlanParams = {
  planId: string
  user?: Author
  planName?: string
  planUserName?: string
}

/** `user` and `title` show until the playlist has loaded. */
type PlaylistParams = {
  user?: Author
  title?: string
  /** Holds while the playlist is a draft. */
  hideTranslateButton?: boolean
} & (
  | { playlistId: string; translation?: undefined }
  | { playlistId?: undefined; translation: { playlistId: string; bibleId: string } }
)

type FilmParams = {
  filmType: FilmTypes
  jesusFilmId?: number | string
  bibleId?: string
  iso?: string
  hideChangeLanguageButton?: boolean
}

/** The reader opens at `bibles.detail`; `verse` is brought into view. */
type ChapterParams = {
  bibleId?: string
  bookId?: string
  chapter?: number
  verse?: number
  title?: string
}

/** The reader passes what its chapter offers; the Account tab passes only `fromSettings`. */
type ChapterSettingsParams = {
  fromSettings?: boolean
  isDetailMode?: boolean
  hasFormattedText?: boolean
  hasPlainText?: boolean
  hasStreamingAudio?: boolean
  hideBibleAudioOptions?: boolean
}

/** A new note has a temporary `noteId`, and names its chapter `chapterStart`. */
type NoteEditParams = { noteId: AnnotationId; unsavedText?: string } & (
  | { isNew: true; note: Omit<WireNote, 'id' | 'chapter'> & { chapterStart: number } }
  | { isNew?: false; note: WireNote }
)

/** A chapter, or with a stream some of its verses, to be added to a playlist or plan. */
type AddToParams<Item = NewItem | NewItem[]> = { itemToAdd: Item }

/** `initItem` becomes the new playlist's first passage. */
type PlaylistEditParams = { unsavedName?: string } & (
  { isNew: true; initItem?: NewItem } | { isNew: false; playlistId: string }
)

/** `initItem` waits to be added to a day of the new plan. */
type PlanEditParams = {
  unsaved?: { planName?: string; suggestedStartDate?: string; numberOfDays?: string }
} & ({ isNew: true; initItem?: AddToParams['itemToAdd'] } | { isNew: false; planId: string })

type PlanDayEditParams = {
  planId: string
  planPlaylistId: string
  planDayIndex: number
  unsavedLink?: string
}

/** The parameters of each route; `undefined` for none. */
export type RouteParams = {
  SWITCH_APP: undefined
  SWITCH_AUTH: undefined
  INITIAL: undefined
  AUTH: AuthParams
  AUTH_MODAL: AuthParams
  TABBED_APP: undefined
  TABS_DISCOVER: undefined
  TABS_BIBLE: undefined
  TABS_LIBRARY: undefined
  TABS_ACCOUNT: undefined
  DISCOVER: undefined
  DISCOVER_SEARCH: (SearchParams & TranslationParams) | undefined
  DISCOVER_ALL_COUNTRIES: undefined
  DISCOVER_ALL_LANGUAGES: LanguagesParams | undefined
  DISCOVER_ALL_FEATURED_PLAYLISTS: undefined
  DISCOVER_ALL_FEATURED_PLANS: undefined
  DISCOVER_COUNTRY_DETAIL: CountryParams
  DISCOVER_LANGUAGE_DETAIL: LanguageParams
  DISCOVER_PLAN_DETAILS: PlanParams
  DISCOVER_PLAYLIST_DETAILS: PlaylistParams
  DISCOVER_DONATE_DETAIL: undefined
  DISCOVER_FILM_DETAIL: FilmParams
  DISCOVER_FILM_DESCRIPTION: { film: FeaturedFilm }
  DISCOVER_DECISION: undefined
  DISCOVER_FEATURED_COLLECTIONS: { collectionId: number; title: string }
  MY_BIBLE: undefined
  MY_BIBLE_SEARCH: SearchParams
  MY_BIBLE_SEARCH_PLAYLIST_DETAILS: PlaylistParams
  CHAPTER_SELECT: { bibleId: string; bookId: string; title?: string }
  VERSE_SELECT: { bibleId: string; bookId: string; chapter: number }
  CHAPTER_DETAIL: ChapterParams | undefined
  CHAPTER_SETTINGS: ChapterSettingsParams | undefined
  CHAPTER_DETAIL_NOTE_EDIT: NoteEditParams
  ADD_TO_PLAYLIST: AddToParams<NewItem>
  PLAYLIST_EDIT_MODAL: PlaylistEditParams
  ADD_TO_PLAN: AddToParams
  ADD_TO_PLAN_DAY: { planId: string; planName?: string; itemToAdd: AddToParams['itemToAdd'] }
  PLAN_EDIT_MODAL: PlanEditParams
  CHAPTER_COPYRIGHT: { bibleId: string; hasVideos?: boolean }
  MY_LIBRARY: undefined
  MY_LIBRARY_SEARCH: SearchParams
  NOTES_INDEX: undefined
  NOTES_DETAILS: { noteId: string }
  NOTE_EDIT: NoteEditParams
  BOOKMARKS_INDEX: undefined
  HIGHLIGHTS_INDEX: undefined
  PERSONAL_WITNESSING: undefined
  PLAYLIST_INDEX: undefined
  PLAYLISTS_FEATURED: undefined
  PLAYLIST_DETAILS: PlaylistParams
  PLAYLIST_EDIT: PlaylistEditParams
  PLANS_INDEX: undefined
  PLANS_FEATURED: undefined
  PLAN_DETAILS: PlanParams
  PLAN_EDIT: PlanEditParams
  PLAN_DAY_EDIT: PlanDayEditParams
  TRANSLATE:
    | { screen: 'DISCOVER_SEARCH'; params: TranslationParams }
    | { screen: 'TRANSLATE_LANGUAGE_INDEX'; params: LanguagesParams }
  TRANSLATE_LANGUAGE_INDEX: LanguagesParams | undefined
  TRANSLATE_LANGUAGE_DETAIL: LanguageParams
  DOWNLOADS_INDEX: undefined
  DOWNLOAD_BIBLE_DETAIL: { bibleId: string }
  DOWNLOAD_BOOK_DETAIL: { bibleId: string; bookId: string; title?: string }
  SELECT_BIBLE: undefined
  SELECT_BIBLE_INDEX: { title?: string } | undefined
  SELECT_BIBLE_LANGUAGE: LanguageParams
  SELECT_BIBLE_COUNTRY: CountryParams
  ACCOUNT: undefined
  EDIT_ACCOUNT: { unsaved?: Partial<User> } | undefined
  RESET_PASSWORD: undefined
  ACCOUNT_ABOUT_BIBLE: { title: string }
  ACCOUNT_DISPLAY_LANGUAGE: undefined
  ACCOUNT_CHAPTER_SETTINGS: ChapterSettingsParams | undefined
  VIDEO_SCREEN: { film: FilmClip; clips?: FilmClip[] }
  TEMPORARY_PLAYLIST: PlaylistParams
  TEMPORARY_PLAN: { translation: { planId: string; bibleId: string }; planName: string }
  /** `itemId` is brought into view instead of the playing passage. */
  PLAN_PLAYLIST_READER: { readerMode?: PlanPlaylistReaderTypes; itemId?: string } | undefined
}
