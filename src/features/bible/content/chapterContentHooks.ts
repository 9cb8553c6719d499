import { useMemo } from 'react'

import { FileSetTypes, type TestamentTypes } from '@/core/appTypes'
import type { Fileset, Filesets } from '@/core/records/bible'
import type { AudioKind, ChapterFile, ChapterText, WireVerse } from '@/core/records/chapter'
import { rtkHlxApi, type ChapterFilesetEntry } from '@/services/rtkHlxApi'
import { toQueryFailure } from '@/services/serviceBaseQuery'
import { useOnRetry } from '@/store/shared/hooks/useOnRetry'

import { getPrimaryFilesetMeta } from './filesetChoice'
import { useCachedQuery, type CachedQuery } from './useCachedQuery'

const { getChapterFileset, getChapterMarkup, getChapterTimestamps } = rtkHlxApi.endpoints

/** The query is skipped until every argument is known. */
export interface ChapterSource {
  bibleId: string | null | undefined
  bookId: string | undefined
  chapter: number | undefined
  testament: TestamentTypes | undefined
  filesets: Filesets | Fileset[] | undefined
}

/** The file's fields are missing while it loads, and when the fileset lacks the chapter. */
export interface OnlineAudio extends Partial<ChapterFile> {
  bibleId: string
  fileset: Fileset
  isLoading: boolean
}

const isVerse = (entry: ChapterFilesetEntry): entry is WireVerse => 'verseText' in entry
const isFile = (entry: ChapterFilesetEntry): entry is ChapterFile => 'path' in entry
const isAwaited = (query: CachedQuery) => query.isFetching && query.data === undefined
/** A 404 means that the fileset lacks the chapter, which is no failure. */
const isAbsent = ({ error }: CachedQuery) => !!error && toQueryFailure(error).code === 404

/** Repeats the failed requests when they may work. Returns whether there are any. */
function useRetry(...queries: CachedQuery[]) {
  const failed = queries.filter((query) => query.isError && !query.isFetching && !isAbsent(query))
  useOnRetry(() => failed.forEach((query) => query.refetch()))
  return failed.length > 0
}

function useChapterFileset(filesetType: FileSetTypes, source: ChapterSource) {
  const { bookId, chapter, testament, filesets } = source
  const fileset = useMemo(
    () => testament && getPrimaryFilesetMeta({ filesetType, testament, filesets }),
    [filesetType, testament, filesets],
  )
  const { id: filesetId, type } = fileset ?? {}
  const request = useMemo(
    () =>
      filesetId && type && bookId && chapter ? { filesetId, bookId, chapter, type } : undefined,
    [filesetId, bookId, chapter, type],
  )
  return { fileset, query: useCachedQuery(getChapterFileset, request) }
}

/** A chapter's verses and its markup. `hasFailed` only when that leaves nothing to read. */
export function useGetTextChapter(source: ChapterSource) {
  const { bibleId, bookId = '', chapter = 0 } = source
  const plain = useChapterFileset(FileSetTypes.TEXT_PLAIN, source).query
  const page = useChapterFileset(FileSetTypes.TEXT_FORMAT, source).query
  const markup = useCachedQuery(getChapterMarkup, page.data?.find(isFile)?.path || undefined)
  const hasFailed = useRetry(plain, page, markup)

  const verses = useMemo(() => plain.data?.filter(isVerse), [plain.data])
  const formattedVerses = markup.data ?? null
  const isLoading = [plain, page, markup].some(isAwaited)
  const text = useMemo<ChapterText>(
    () => ({
      bibleId: bibleId ?? '',
      bookId,
      chapterId: chapter,
      verses,
      formattedVerses,
      isLoading,
    }),
    [bibleId, bookId, chapter, verses, formattedVerses, isLoading],
  )

  return { text, hasFailed: hasFailed && !isLoading && !verses?.length && !formattedVerses }
}

function useRecording(kind: AudioKind, source: ChapterSource) {
  const { bibleId } = source
  const { fileset, query } = useChapterFileset(kind, source)
  const file = query.data?.find(isFile)
  const isLoading = isAwaited(query)
  const record = useMemo<OnlineAudio | undefined>(
    () => fileset && { ...file, bibleId: bibleId ?? '', fileset, isLoading },
    [file, bibleId, fileset, isLoading],
  )
  return { record, query }
}

/** A chapter's two recordings; a kind that the Bible does not have is absent. */
export function useGetAudioChapter(source: ChapterSource) {
  const plain = useRecording(FileSetTypes.AUDIO, source)
  const drama = useRecording(FileSetTypes.AUDIO_DRAMA, source)
  return {
    audio: plain.record,
    audio_drama: drama.record,
    hasFailed: useRetry(plain.query, drama.query),
    /** Requests new URLs, since the platform's may expire. */
    renew() {
      plain.query.refetch()
      drama.query.refetch()
    },
  }
}

/** Where each verse begins in the recording of this fileset, and where the next one does. */
export function useGetChapterTimestamps({
  filesetId,
  bookId,
  chapter,
}: Pick<ChapterSource, 'bookId' | 'chapter'> & { filesetId: string | undefined }) {
  const request = useMemo(
    () => (filesetId && bookId && chapter ? { filesetId, bookId, chapter } : undefined),
    [filesetId, bookId, chapter],
  )
  const query = useCachedQuery(getChapterTimestamps, request)
  useRetry(query)

  const sent = query.data
  const timestamps = useMemo(
    () => sent?.map((entry, index) => ({ ...entry, nextTimestamp: sent[index + 1]?.timestamp })),
    [sent],
  )
  return { timestamps, isLoading: isAwaited(query) }
}
