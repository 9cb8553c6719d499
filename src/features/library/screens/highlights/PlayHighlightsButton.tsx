import { useLayoutEffect } from 'react'

import { useSetHeader } from '@/components/header/headerOptions'
import { FileSetTypes } from '@/core/appTypes'
import type { AnnotationId, WireHighlight } from '@/core/records/annotation'
import type { CandidateItem } from '@/core/records/playlist'
import { Routes } from '@/core/routes'
import { PlayAsPlaylistButton } from '@/features/playlists/PlayAsPlaylistButton'
import { translateText } from '@/i18n/translate'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { colorNames } from '@/theme/palettes'
import { s } from '@/theme/scale'

function toCandidate(highlight: WireHighlight): CandidateItem {
  const { bibleId, bookId, chapter, verseStart, verseEnd, audioFilesets } = highlight
  const stream = audioFilesets?.find(({ setTypeCode }) => setTypeCode === FileSetTypes.AUDIO_STREAM)
  return {
    bookId,
    chapterStart: chapter,
    chapterEnd: chapter,
    verseStart,
    verseEnd,
    filesetId: stream?.id ?? bibleId,
    hasAudio: stream !== undefined,
    metadata: { bibleId, bibleName: '', bookName: highlight.bookName ?? '' },
  }
}

function getDraft(highlights: WireHighlight[], chosenColor: string) {
  const title = translateText('highlights')
  const chosen = colorNames.find(({ color }) => color === chosenColor)
  return {
    name: chosen ? `${title}: ${translateText(chosen.name)}` : title,
    candidates: highlights.map(toCandidate),
  }
}

interface Props {
  highlights: WireHighlight[]
  hiddenIds: ReadonlySet<AnnotationId>
  color: string
}

/** The header's button that plays the highlights of the chosen colour, or all of them. */
export function PlayHighlightsButton({ highlights, hiddenIds, color }: Props) {
  const setHeader = useSetHeader()
  const { isConnected } = useHasConnection()

  useLayoutEffect(() => {
    const shown = highlights.filter(({ id }) => !hiddenIds.has(id))
    if (!isConnected || shown.length === 0) return
    setHeader({
      headerRight: () => (
        <PlayAsPlaylistButton
          testID="play-highlights"
          analyticsName="highlightPlaylistCreate"
          getDraft={() => getDraft(shown, color)}
          detailRoute={Routes.PLAYLIST_DETAILS}
          style={{ marginEnd: s(16) }}
        />
      ),
    })
    return () => setHeader({ headerRight: undefined })
  }, [setHeader, isConnected, highlights, hiddenIds, color])

  return null
}
