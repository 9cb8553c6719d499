import type { DownloadItem, VerseDownloadItem } from '@/core/records/download'
import type { PlaylistItem } from '@/core/records/playlist'
import type { RootState } from '@/store/rootState'

import { ofBook, ofChapter } from '../tables/downloadItems'

export type DownloadablePassage = Pick<
  PlaylistItem,
  'filesetId' | 'bibleId' | 'bookId' | 'chapterStart' | 'verseStart' | 'verseEnd'
> & { id: string | number; metadata?: { bibleId: string } }

/** The verse range under which a passage is downloaded: always in the passage's own Bible. */
export const toVerseRange = (passage: DownloadablePassage) => ({
  bibleId: passage.metadata?.bibleId || passage.bibleId,
  bookId: passage.bookId,
  chapter: passage.chapterStart,
  verseStart: passage.verseStart,
  verseEnd: passage.verseEnd,
})

export const buildVersesToQueue = (passages: DownloadablePassage[]): VerseDownloadItem[] =>
  passages.map((passage) => ({
    type: 'verse',
    id: String(passage.id),
    filesetId: passage.filesetId,
    ...toVerseRange(passage),
  }))

/**
 * The passages of the featured and the user's playlists that lie in these books and chapters. Drafts
 * are left out: most of them are never saved.
 */
export function getRelatedVerses({ playlists }: RootState, items: DownloadItem[]) {
  const tests = items.flatMap((item) => {
    if (item.type === 'book') return ofBook(item)
    return item.type === 'chapter' ? ofChapter(item) : []
  })
  const lists = [...playlists.FEATURED.playlists, ...playlists.USER.playlists]
  const saved = lists.filter(({ draft }) => !draft)
  const verses = buildVersesToQueue(saved.flatMap((playlist) => playlist.items))
  return verses.filter((verse) => tests.some((test) => test(verse)))
}
