// These values are also used outside the app (stored state, requests, links, notifications,
// analytics), so none of them may change.

type ValueOf<Table> = Table[keyof Table]

/** An enumeration whose values are the names of its members. */
export function namedValues<const Name extends string>(...names: Name[]) {
  return Object.fromEntries(names.map((name) => [name, name])) as { readonly [N in Name]: N }
}

export const ListItemTypes = namedValues(
  'BIBLE',
  'BOOK',
  'BOOKMARK',
  'CHECK',
  'COLLECTION_PLAYLIST',
  'COUNTRY',
  'DONATE',
  'DOWNLOAD',
  'EDIT',
  'HIGHLIGHT',
  'LANGUAGE',
  'MORE',
  'NOTE',
  'PLAN',
  'PLAN_DAY',
  'PLAN_IN_PROGRESS',
  'PLAYLIST',
  'SHARE',
  'VERSE',
  'VIDEO',
  'VIDEO_THUMBNAIL',
  'CLOSE',
  'PLAY',
  'DELETE',
  'DECISION',
  'FEATURED_COLLECTIONS',
)
export type ListItemTypes = ValueOf<typeof ListItemTypes>

export const FileSetTypes = {
  TEXT_PLAIN: 'text_plain',
  TEXT_FORMAT: 'text_format',
  AUDIO: 'audio',
  AUDIO_DRAMA: 'audio_drama',
  AUDIO_STREAM: 'audio_stream',
  AUDIO_DRAMA_STREAM: 'audio_drama_stream',
  VIDEO_STREAM: 'video_stream',
} as const
export type FileSetTypes = ValueOf<typeof FileSetTypes>

/** Codecs that the app never plays or downloads. */
export const UnusableAudioCodecTypes = { opus: 'opus' } as const
export type UnusableAudioCodecTypes = ValueOf<typeof UnusableAudioCodecTypes>

export const TestamentTypes = { OLD: 'OT', NEW: 'NT', AP: 'AP' } as const
export type TestamentTypes = ValueOf<typeof TestamentTypes>

/** The step to the adjacent chapter. */
export const DirectionTypes = { NEXT: 1, PREVIOUS: -1 } as const
export type DirectionTypes = ValueOf<typeof DirectionTypes>

export const DataRetrievalTypes = namedValues('INITIAL_PAGE', 'NEXT_PAGE', 'REFRESH')
export type DataRetrievalTypes = ValueOf<typeof DataRetrievalTypes>

export const SearchTypes = {
  DISCOVER: 'DISCOVER',
  MY_BIBLE: 'MY_BIBLE',
  MY_LIBRARY: 'MY_LIBRARY',
  BIBLES: 'bibles',
  COUNTRIES: 'countries',
  LANGUAGES: 'languages',
} as const
export type SearchTypes = ValueOf<typeof SearchTypes>

/** The values are also translation keys. */
export const MyBibleSearchTypes = {
  ALL: 'viewAll',
  OT: 'oldTestament',
  NT: 'newTestament',
} as const
export type MyBibleSearchTypes = ValueOf<typeof MyBibleSearchTypes>

export const ListSectionTypes = { ALL: 'all' } as const
export type ListSectionTypes = ValueOf<typeof ListSectionTypes>

export const SortByTypes = { CREATED_AT: 'created_at', NAME: 'name' } as const
export type SortByTypes = ValueOf<typeof SortByTypes>

export const SortDirectionTypes = { ASC: 'asc', DESC: 'desc' } as const
export type SortDirectionTypes = ValueOf<typeof SortDirectionTypes>

export const PlanPlaylistReaderTypes = namedValues('PLAYLIST', 'PLAN')
export type PlanPlaylistReaderTypes = ValueOf<typeof PlanPlaylistReaderTypes>

/** The player's modes. */
export const AudioSourceTypes = namedValues('BIBLE', 'PLAYLIST', 'PLAN')
export type AudioSourceTypes = ValueOf<typeof AudioSourceTypes>

export const FilmTypes = namedValues('JESUS_FILM', 'GOSPEL_FILMS')
export type FilmTypes = ValueOf<typeof FilmTypes>

export const ShareTypes = {
  LANGUAGE: 'language',
  PLAN: 'plan',
  PLAYLIST: 'playlist',
  CHAPTER: 'chapter',
  VIDEO: 'video',
  VIDEO_DETAIL: 'video_detail',
  APP: 'app',
} as const
export type ShareTypes = ValueOf<typeof ShareTypes>

/** The values are also translation keys. */
export const AuthTypes = { SIGN_UP: 'signUp', LOG_IN: 'logIn' } as const
export type AuthTypes = ValueOf<typeof AuthTypes>

export const SocialProviderTypes = { GOOGLE: 'google', FB: 'facebook', APPLE: 'apple' } as const
export type SocialProviderTypes = ValueOf<typeof SocialProviderTypes>

export const ButtonTypes = namedValues(
  'FLAT_LIGHT',
  'GHOST_LIGHT',
  'RAISED_BRAND',
  'RAISED_GREY',
  'RAISED_LIGHT',
  'RAISED_LIGHT_BRAND',
)
export type ButtonTypes = ValueOf<typeof ButtonTypes>

export const NavButtonTypes = namedValues('BACK', 'CLOSE', 'SHARE')
export type NavButtonTypes = ValueOf<typeof NavButtonTypes>

export const ContentIconTypes = { AUDIO: 'audio', VIDEO: 'video', TEXT: 'text' } as const
export type ContentIconTypes = ValueOf<typeof ContentIconTypes>

export const SwipeActionTypes = namedValues('DELETE', 'STOP', 'UNFOLLOW')
export type SwipeActionTypes = ValueOf<typeof SwipeActionTypes>

export const TooltipTypes = namedValues(
  'BOOKMARK',
  'HIGHLIGHT',
  'NOTE',
  'SHARE',
  'MORE',
  'CLOSE',
  'PLAY',
  'DELETE',
  'DOWNLOAD',
)
export type TooltipTypes = ValueOf<typeof TooltipTypes>

export const NotificationTypes = namedValues('LOCAL', 'REMOTE')
export type NotificationTypes = ValueOf<typeof NotificationTypes>

/** Prefixes of the ids of local notifications. */
export const NotificationIdentifiers = {
  PLAN_REMINDERS: '1',
  KEEP_APP_IN: '2',
  PLAN_REMINDERS_INDIVIDUAL: '3',
} as const
export type NotificationIdentifiers = ValueOf<typeof NotificationIdentifiers>

/** Names of the user tags at the push service. */
export const NotificationDataTags = {
  INTERFACE_LANGUAGE: 'interface_language',
  BIBLE_VERSION: 'bible_version',
  FEATURED_PLAN: 'featured_plan',
} as const
export type NotificationDataTags = ValueOf<typeof NotificationDataTags>

export const ResponseFormatTypes = { JSON: 'json', TEXT: 'text' } as const
export type ResponseFormatTypes = ValueOf<typeof ResponseFormatTypes>

/** `HANGING`: the user has paused every recording in the audio queue. */
export const DownloadStatus = {
  PAUSED: 'paused',
  DOWNLOADING: 'downloading',
  HANGING: 'hanging',
} as const
export type DownloadStatus = ValueOf<typeof DownloadStatus>
