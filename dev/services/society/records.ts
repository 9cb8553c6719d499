import type { VerseRange } from '../media/recording'
import type { Provider } from '../outside/identity'
import type { PasswordHash } from './passwords'

interface Dated {
  created_at: string
  updated_at: string
}

export interface LinkedAccount extends Dated {
  project_id: 1
  provider_id: Provider
  provider_user_id: string
}

interface UserDetails {
  email: string
  name?: string | null
  first_name?: string | null
  last_name?: string | null
  profile?: Record<string, string | number | null> | null
  freshchat_restore_id?: string | null
}

export interface User {
  id: number
  details: UserDetails
  /** Missing once it has expired, until the next sign-in. */
  token?: string
  password?: PasswordHash
  accounts: LinkedAccount[]
  followedPlaylists: Set<number>
  /** By plan id. */
  startDates: Map<number, string>
  completedItems: Set<number>
  /** Counts only for days without items; the others are done when their items are. */
  completedDays: Set<number>
  watchedCourses: Set<number>
}

export const newUser = (id: number, details: UserDetails): User => ({
  id,
  details: { freshchat_restore_id: null, ...details },
  accounts: [],
  followedPlaylists: new Set(),
  startDates: new Map(),
  completedItems: new Set(),
  completedDays: new Set(),
  watchedCourses: new Set(),
})

/** Kept as it is sent. */
export interface Annotation extends Dated {
  id: number
  user_id: number
  bible_id?: string
  book_id: string
  book_name?: string
  chapter: number
  verse_start: number
  verse_end: number
  verse_text?: string
  verse?: number
  highlighted_color?: string
  highlight_start?: number
  highlighted_words?: number
  audio_filesets?: { id: string; set_type_code: string }[]
  notes?: string
  title?: string
  bible_name?: string
  v2_id?: null
  bookmark?: null
}

export const ANNOTATION_KINDS = ['bookmarks', 'highlights', 'notes'] as const
export type AnnotationKind = (typeof ANNOTATION_KINDS)[number]
export type Annotations = Record<AnnotationKind, Annotation[]>

export interface Item {
  id: number
  filesetId: string
  bookId: string
  chapter: number
  /** Missing for a whole chapter. */
  verses?: VerseRange
}

/** What playlists and plans have in common. */
export interface Owned extends Dated {
  id: number
  name: string
  ownerId: number
  draft: boolean
  /** The language in which it is featured. */
  featuredIn?: string
}

export interface Playlist extends Owned {
  externalContent: string | null
  items: Item[]
}

export interface Day {
  id: number
  playlist: Playlist
}

export interface Plan extends Owned {
  picture?: string
  suggestedStartDate: string | null
  days: Day[]
}
