import { AudioSourceTypes } from '@/core/appTypes'
import { buildFullChapterId } from '@/core/utils/bibleUtils'
import type { RootState } from '@/store/rootState'

export const getIsBibleMode = ({ player }: RootState) => player.mode === AudioSourceTypes.BIBLE

/** Whether the player is for a playlist or a plan day. */
export const getIsPassageMode = ({ player: { mode } }: RootState) =>
  mode === AudioSourceTypes.PLAYLIST || mode === AudioSourceTypes.PLAN

/** In Bible mode, the id of the track that the player is to hold. */
export const getReaderFullChapterId = ({ bibles: { detail } }: RootState) =>
  buildFullChapterId(detail.bibleId, detail.bookId, detail.chapter)
