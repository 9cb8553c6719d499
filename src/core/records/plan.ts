import * as v from 'valibot'

import type { ItemState } from '@/core/loadState'
import { candidateItemSchema, playlistSchema, type Playlist } from './playlist'
import { authorSchema } from './user'
import {
  flag,
  label,
  listOrEmpty,
  nullish,
  number,
  optional,
  or,
  record,
  text,
  wholeList,
  type Infer,
} from './lenient'

export const planDaySchema = record({
  id: number,
  playlistId: number,
  /** A day that was just added may come without it. */
  playlist: v.nullish(playlistSchema),
  completed: optional(flag),
  percentageCompleted: optional(number),
})
export type WirePlanDay = Infer<typeof planDaySchema>

export interface PlanDay extends Omit<WirePlanDay, 'id' | 'playlistId' | 'playlist'> {
  id: string
  playlistId: string
  playlist: Playlist
  completed: boolean
  percentageCompleted: number
  state: ItemState
}

/** An item of a translated plan, with its counterpart where the chosen Bible has one. */
const translatedItemSchema = record({
  ...candidateItemSchema.entries,
  translationItem: optional(candidateItemSchema),
})

export const planSchema = record({
  id: number,
  name: label,
  totalDays: or(number, 0),
  /** A plan found by a search comes without its author and progress. */
  user: optional(authorSchema),
  /** 0 to 100. */
  percentageCompleted: optional(number),
  /** Lists leave the days out. */
  days: wholeList(planDaySchema),
  thumbnail: nullish(text),
  featured: optional(flag),
  /** A translated copy that is not saved yet. */
  draft: optional(flag),
  /** "yyyy-MM-dd"; null while the user has not started the plan. */
  startDate: nullish(text),
  suggestedStartDate: nullish(text),
  /** On a translated copy: how much of the plan the chosen Bible has, 0 to 100. */
  translatedPercentage: optional(number),
  /** On a translated copy: the source items, day by day. */
  translationData: optional(v.array(listOrEmpty(translatedItemSchema))),
  createdAt: optional(text),
  updatedAt: optional(text),
})
export type WirePlan = Infer<typeof planSchema>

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
