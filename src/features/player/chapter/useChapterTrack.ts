import { useEffect, useEffectEvent, useLayoutEffect, useMemo, useState } from 'react'

import type { ChapterPlace } from '@/core/records/bible'
import { getReaderLocation } from '@/features/bible/bibleSelectors'
import { useGetChapterTimestamps } from '@/features/bible/content/chapterContentHooks'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

import { audioPlayer } from '../audioPlayer'
import { type Recording, toVerseStarts } from '../tracks/recordings'
import { usePlaybackState } from '../usePlayback'
import { keepChapterTrack } from './bibleAudioActions'
import { setVerseTiming } from './playingVerse'
import { useChapterAudio } from './useChapterAudio'
import { seekToSelectedVerse } from './verseActions'

/** After this time without audio, a downloaded recording of the other kind plays instead. */
const PATIENCE_MS = 5000

/**
 * The chapter's recording. If a stream fails or stalls, a download of the other kind replaces it,
 * until the chapter or the setting changes.
 */
function useReachableAudio(place: ChapterPlace | undefined) {
  const prefersDrama = useAppSelector(({ settings }) => settings.dramaticReading)
  const wanted = useMemo(() => ({ place, prefersDrama }), [place, prefersDrama])
  const [unreachable, setUnreachable] = useState<typeof wanted>()
  const isUnreachable = unreachable === wanted
  const audio = useChapterAudio(place, { prefersDownload: isUnreachable })

  const isWaiting = usePlaybackState() === 'buffering' || audio.isLoading
  useEffect(() => {
    if (!place || !isWaiting || isUnreachable) return
    const timer = setTimeout(() => setUnreachable(wanted), PATIENCE_MS)
    return () => clearTimeout(timer)
  }, [place, wanted, isWaiting, isUnreachable])

  const onFailure = useEffectEvent(() => {
    setUnreachable(wanted)
    audio.renew()
  })
  useEffect(() => {
    if (!wanted.place) return
    // Only once until the sound is back, since each new URL leads to another attempt.
    let isRenewed = false
    // An event, since Android runs no timers in the background.
    return audioPlayer.subscribe((event) => {
      if (event.type !== 'state') return
      if (event.state === 'playing') isRenewed = false
      if (event.state !== 'failed' || isRenewed) return
      isRenewed = true
      onFailure()
    })
  }, [wanted])

  const request = useMemo(() => ({ wanted, isUnreachable }), [wanted, isUnreachable])
  return { ...audio, request }
}

/** Undefined while they load. */
function useVerseStarts(recording: Recording | undefined, bookId: string, chapter: number) {
  const stored = recording?.verseStarts
  const filesetId = stored ? undefined : recording?.fileset.id
  const { timestamps, isLoading } = useGetChapterTimestamps({ filesetId, bookId, chapter })
  return useMemo(
    () => stored ?? (isLoading ? undefined : toVerseStarts(timestamps ?? [])),
    [stored, isLoading, timestamps],
  )
}

/** Keeps the reader's chapter in the player, and gives `playingVerse` its timestamps. */
export function useChapterTrack(isEnabled: boolean) {
  const dispatch = useAppDispatch()
  const { bibleId, bookId, chapter, shouldPlay } = useAppSelector(getReaderLocation)
  const currentTrackId = useAppSelector(({ player }) => player.currentTrack.id)
  const place = useMemo(
    () => (isEnabled && bibleId ? { bibleId, bookId, chapter } : undefined),
    [isEnabled, bibleId, bookId, chapter],
  )
  const { audioChapter, track, title, request, hasFailed, ...lookUp } = useReachableAudio(place)
  // The first render for a chapter still sees an earlier failure, which is retried right after it.
  const [renderedPlace, setRenderedPlace] = useState(place)
  useEffect(() => setRenderedPlace(place), [place])
  const isNewPlace = renderedPlace !== place
  const isLoading = lookUp.isLoading || (hasFailed && isNewPlace)
  const kind = audioChapter?.kind
  const starts = useVerseStarts(audioChapter, bookId, chapter)

  // Before paint, so that a new chapter never shows the last one's playing verse.
  useLayoutEffect(() => {
    if (!place) return
    dispatch(keepChapterTrack({ track, kind, request, title, isLoading, hasFailed }))
    if (track && starts && track.url === audioPlayer.getTrack()?.url) {
      setVerseTiming({ fullChapterId: track.id, url: track.url, starts })
    }
    dispatch(seekToSelectedVerse())
  }, [
    dispatch,
    place,
    track,
    kind,
    request,
    title,
    isLoading,
    hasFailed,
    starts,
    shouldPlay,
    currentTrackId,
  ])
}
