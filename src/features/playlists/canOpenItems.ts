import type { PlaylistItem } from '@/core/records/playlist'
import { getPassagesDownload } from '@/features/downloads/getPassagesDownload'
import type { RootState } from '@/store/rootState'
import { getHasConnection } from '@/store/shared/selectors'

/** Whether the reader would have anything of these passages to show or to play. */
export const canOpenItems = (state: RootState, items: PlaylistItem[]) =>
  getHasConnection(state) ||
  items.some(({ verseText }) => verseText) ||
  getPassagesDownload(state, items).downloadProgress > 0
