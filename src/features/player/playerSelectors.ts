import { AudioSourceTypes } from '@/core/appTypes'
import { buildFullChapterId } from '@/core/utils/bibleUtils'
import type { RootState } from '@/store/rootState'

export const getIsBibleMode = ({ player }: RootState) => player.mode === AudioSourceTypes.BIBLE

/** In Bible mode, the id of the track that the player is to hold. */
export const getReaderFullChapterId = ({ bibles: { detail } }: RootState) =>
  buildFullChapterId(detail.bibleId, detail.bookId, detail.chapter)
