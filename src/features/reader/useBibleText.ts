import type { ChapterPlace } from '@/core/records/bible'
import type { WireVerse } from '@/core/records/chapter'
import { useGetBook } from '@/features/bible/bibleHooks'
import { useGetTextChapter } from '@/features/bible/content/chapterContentHooks'
import { useGetDownloadedChapter } from '@/features/downloads/files/useGetDownloadedChapter'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'

const NO_TEXT: WireVerse[] = []

/** A chapter's text: from its download or else from the platform. */
export function useBibleText({ bibleId, bookId, chapter }: ChapterPlace) {
  const { isConnected } = useHasConnection()
  const catalogue = useGetBook(bibleId, bookId)
  const downloaded = useGetDownloadedChapter({ bibleId, bookId, chapter })
  const download = downloaded?.textChapter?.text
  const stored = download?.verses?.length ? download : undefined
  const isStored = Boolean(stored || downloaded?.state.loading)

  // Also offline: a chapter that was read before may still be in the cache.
  const online = useGetTextChapter({
    bibleId,
    bookId,
    chapter,
    testament: catalogue.book?.testament,
    filesets: isStored ? undefined : catalogue.bible?.filesets,
  })
  // A Bible with nothing but formatted text is downloaded without verses.
  const text = stored ?? online.text
  const formattedVerses = text.formattedVerses || download?.formattedVerses || undefined

  return {
    verses: text.verses ?? NO_TEXT,
    formattedVerses,
    isLoading: isStored ? !stored : catalogue.bookLoading || online.text.isLoading,
    /**
     * Without text, this distinguishes a chapter that could not be fetched from one that has none.
     */
    hasFailed: catalogue.hasFailed || online.hasFailed || (!isConnected && !downloaded),
  }
}
