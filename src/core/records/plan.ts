import type { ItemState } from '@/core/loadState'
import type { CandidateItem, Playlist, WirePlaylist } from './playlist'
import type { Author } from './user'

export interface WirePlanDay {
  id: number
  planId: number
  playlistId: number
  playlist: WirePlaylist
  completed: boolean
  percentageCompleted: number
}

export interface PlanDay extends Omit<WirePlanDay, 'id' | 'playlistId' | 'playlist'> {
  id: string
  playlistId: string
  playlist: Playlist
  state: ItemState & { completing: boolean }
}

/** An item of a translated plan, with its counterpart where the chosen Bible has one. */
export interface TranslatedItem extends CandidateItem {
  translationItem?: CandidateItem
}

export interface WirePlan {
  id: number
  name: string
  totalDays: number
  /** A plan found by a search comes without its author and progress. */
  user?: Author
  /** 0 to 100. */
  percentageCompleted?: number
  /** Lists leave the days out. */
  days?: WirePlanDay[]
  thumbnail?: string | null
  featured?: boolean
  /** A translated copy that is not saved yet. */
  draft?: boolean
  /** "yyyy-MM-dd"; null while the user has not started the plan. */
  startDate?: string | null
  suggestedStartDate?: string | null
  /** On a translated copy: how much of the plan the chosen Bible has, 0 to 100. */
  translatedPercentage?: number
  /** On a translated copy: the source items, day by day. */
  translationData?: TranslatedItem[][]
  createdAt?: string
  updatedAt?: string
}

export interface Plan extends Omit<WirePlan, 'id' | 'days'> {
  id: string
  percentageCompleted: number
  days: PlanDay[]
  /** Ids of the items the user started from the plan's page. */
  playedTracks: string[]
  /** While a new order is being sent: the days to roll back to if it fails. */
  oldDays?: PlanDay[]
  state: ItemState & {
    addingDay: boolean
    resetting: boolean
    stopping: boolean
    starting: boolean
    saving: boolean
  }
}
