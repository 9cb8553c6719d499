import { useMemo } from 'react'

import type { ChapterPlace } from '@/core/records/bible'
import { buildFullChapterId } from '@/core/utils/bibleUtils'
import { getAudioPath } from '@/core/utils/mediaUtils'
import { useGetBook } from '@/features/bible/bibleHooks'
import { useGetAudioChapter } from '@/features/bible/content/chapterContentHooks'
import { useGetDownloadedChapter } from '@/features/downloads/files/useGetDownloadedChapter'
import { toLocalPath } from '@/platform/audio/localUrl'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { useAppSelector } from '@/store/shared/storeHooks'

import { buildTrack } from '../tracks/buildTrack'
import { fromDownload, fromPlatform } from '../tracks/recordings'

/**
 * Finds the recording that a chapter plays, and builds its track. A download is preferred to a
 * stream of the same kind; with `prefersDownload`, also to a stream of the other kind.
 */
export function useChapterAudio(place: ChapterPlace | undefined, { prefersDownload = false } = {}) {
  const { bibleId, bookId = '', chapter = 0 } = place ?? {}
  const { isConnected } = useHasConnection()
  const prefersDrama = useAppSelector(({ settings }) => settings.dramaticReading)
  const { bible, book, bookLoading } = useGetBook(bibleId, bookId)
  const downloaded = useGetDownloadedChapter({ bibleId, bookId, chapter })
  const online = useGetAudioChapter({
    bibleId,
    bookId,
    chapter,
    testament: book?.testament,
    filesets: isConnected ? bible?.filesets : undefined,
  })

  const plain = useMemo(
    () => fromDownload('audio', downloaded, bible?.filesets) ?? fromPlatform('audio', online.audio),
    [downloaded, bible?.filesets, online.audio],
  )
  const drama = useMemo(
    () =>
      fromDownload('audio_drama', downloaded, bible?.filesets) ??
      fromPlatform('audio_drama', online.audio_drama),
    [downloaded, bible?.filesets, online.audio_drama],
  )

  // Waits for the preferred kind: the other could otherwise start first, and be replaced at once.
  const [preferred, preferredQuery, otherQuery] = prefersDrama
    ? [drama, online.audio_drama, online.audio]
    : [plain, online.audio, online.audio_drama]
  const download = prefersDownload
    ? [preferred, plain, drama].find((audio) => audio && toLocalPath(audio.path))
    : undefined
  const isLoading =
    !download &&
    Boolean(
      bookLoading ||
      downloaded?.state.loading ||
      (!preferred && preferredQuery?.isLoading) ||
      (!plain && !drama && otherQuery?.isLoading),
    )
  const audioChapter = isLoading
    ? undefined
    : (download ?? getAudioPath(drama, plain, prefersDrama))

  const id = buildFullChapterId(bibleId, bookId, chapter)
  const album = book?.name ?? bookId
  const title = `${album} ${chapter}`
  const artist = bible?.vname || bible?.name || ''
  const track = useMemo(() => {
    if (!id || !audioChapter) return undefined
    const { path: url, duration, artwork, fileset } = audioChapter
    return buildTrack({ id, url, duration, title, album, artist, artwork, filesetId: fileset.id })
  }, [id, audioChapter, title, album, artist])

  return {
    bible,
    book,
    audioChapter,
    track,
    title,
    isLoading,
    hasFailed: online.hasFailed,
    renew: online.renew,
    hasDramaAudio: !!drama,
    hasNonDramaAudio: !!plain,
  }
}
