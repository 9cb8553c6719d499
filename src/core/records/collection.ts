import * as v from 'valibot'

import { playlistSchema } from './playlist'
import { label, list, number, optional, or, record, text, type Infer } from './lenient'

export const collectionSchema = record({
  id: number,
  name: label,
  thumbnailUrl: or(v.nullable(text), null),
})
export type Collection = Infer<typeof collectionSchema>

const collectionPlaylistSchema = record({
  playlistId: number,
  name: label,
  itemCount: or(number, 0),
  details: optional(playlistSchema),
})
export type CollectionPlaylist = Infer<typeof collectionPlaylistSchema>

export const collectionDetailSchema = record({
  ...collectionSchema.entries,
  playlists: optional(list(collectionPlaylistSchema)),
})
