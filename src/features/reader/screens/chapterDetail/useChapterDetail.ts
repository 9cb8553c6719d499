import { useEffect } from 'react'

import { events, fireEvent } from '@/core/analytics'
import { FileSetTypes } from '@/core/appTypes'
import { buildFullChapterId } from '@/core/utils/bibleUtils'
import { checkFilesetStream } from '@/core/utils/mediaUtils'
import { whenIdle } from '@/core/utils/whenIdle'
import { getReaderLocation } from '@/features/bible/bibleSelectors'
import { getPrimaryFilesetMeta } from '@/features/bible/content/filesetChoice'
import { useBibleAudio } from '@/features/player/chapter/useBibleAudio'
import { getBibleRTL } from '@/i18n/translationInfo'
import { isRTL as isInterfaceRTL } from '@/platform/direction/direction'
import { useKeepAwake } from '@/platform/keepAwake/useKeepAwake'
import { useAppSelector } from '@/store/shared/storeHooks'

import { useVerseAppearance } from '../../text/useVerseAppearance'
import { useBibleText } from '../../useBibleText'
import { useTextFormat } from './useTextFormat'
import { useUpdateOrientation } from './useUpdateOrientation'

/** Always shows its formatted text. */
const FORMATTED_ONLY_BIBLE = 'ENGNAB'

const getBookFileset = ({ bible, book }: ReturnType<typeof useBibleAudio>, type: FileSetTypes) =>
  book &&
  getPrimaryFilesetMeta({
    filesetType: type,
    testament: book.testament,
    filesets: bible?.filesets,
  })

/**
 * The fileset that would be streamed, even if the chapter is downloaded. Auto-scroll and the verse
 * ranges of playlists and plans need a stream, and must not stop working after a download.
 */
function getOnlineFileset(audio: ReturnType<typeof useBibleAudio>) {
  const { audioChapter } = audio
  return (audioChapter && getBookFileset(audio, audioChapter.kind)) ?? audioChapter?.fileset
}

/** Known before the chapter's recording is. */
const getOffersStream = (audio: ReturnType<typeof useBibleAudio>) =>
  [FileSetTypes.AUDIO, FileSetTypes.AUDIO_DRAMA].some((type) =>
    checkFilesetStream(getBookFileset(audio, type)),
  )

/** The current chapter's text and audio, and how it is shown. */
export function useChapterDetail() {
  const location = useAppSelector(getReaderLocation)
  const autoScroll = useAppSelector((state) => state.settings.autoScroll)
  const { bookId, chapter } = location
  const bibleId = location.bibleId ?? ''
  const fullChapterId = buildFullChapterId(bibleId, bookId, chapter)

  const audio = useBibleAudio()
  const fileset = getOnlineFileset(audio)
  const hasStreamingAudio = checkFilesetStream(fileset)
  const isRTL = getBibleRTL(audio.bible)
  const isLandscape = useUpdateOrientation()
  useKeepAwake(autoScroll)

  const text = useBibleText({ bibleId, bookId, chapter })
  const hasPlainText = text.verses.length > 0 && bibleId !== FORMATTED_ONLY_BIBLE
  const wantsVerses = autoScroll && bibleId !== FORMATTED_ONLY_BIBLE
  const hasFormattedText = Boolean(text.formattedVerses)
  const { isFormattedText, isTextLoading } = useTextFormat({
    fullChapterId,
    autoScroll,
    wantsVerses,
    isLoading: text.isLoading,
    hasPlainText,
    hasFormattedText,
  })
  const appearance = useVerseAppearance(isRTL, isFormattedText)

  const place = { chapterStart: chapter, bookName: audio.book?.name ?? '', bookId, bibleId }
  const textType = hasFormattedText ? FileSetTypes.TEXT_FORMAT : FileSetTypes.TEXT_PLAIN
  const hasText = !text.isLoading && (hasPlainText || hasFormattedText)
  const textFilesetId = getBookFileset(audio, textType)?.id
  useEffect(() => {
    if (!hasText || !textFilesetId) return
    const opened = { chapter, bookId, filesetId: textFilesetId }
    void whenIdle().then(() => fireEvent(events.OPEN_TEXT, opened))
  }, [hasText, chapter, bookId, textFilesetId])

  return {
    place,
    fullChapterId,
    chapterTitle: place.bookName && `${place.bookName} ${chapter}`,
    text,
    isTextLoading,
    hasFormattedText,
    isFormattedText,
    hasPlainText,
    audio,
    filesetId: fileset?.id,
    hasStreamingAudio,
    offersStream: hasStreamingAudio || getOffersStream(audio),
    autoScroll,
    appearance,
    isLandscape,
    shouldForceRTL: isRTL !== isInterfaceRTL(),
  }
}

export type Reader = ReturnType<typeof useChapterDetail>
