import { useLayoutEffect } from 'react'

import { showUnreportedFailure } from '@/components/failures/showUnreportedFailure'
import { useSetHeader } from '@/components/header/headerOptions'
import { FileSetTypes } from '@/core/appTypes'
import type { WireHighlight } from '@/core/records/annotation'
import type { CandidateItem } from '@/core/records/playlist'
import { Routes } from '@/core/routes'
import { useLatest } from '@/core/utils/useLatest'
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
  isShown: boolean
  /** All filtered highlights, including pages not loaded yet; undefined after a failure. */
  getHighlights: () => Promise<WireHighlight[] | undefined>
  color: string
}

/** The header's button, which plays all highlights that match the list's filters. */
export function PlayHighlightsButton({ isShown, getHighlights, color }: Props) {
  const setHeader = useSetHeader()
  const { isConnected } = useHasConnection()
  // Read at press time, so that typing does not re-render the header.
  const getLatest = useLatest(getHighlights)

  useLayoutEffect(() => {
    if (!isConnected || !isShown) return
    setHeader({
      headerRight: () => (
        <PlayAsPlaylistButton
          testID="play-highlights"
          analyticsName="highlightPlaylistCreate"
          getDraft={async () => {
            const highlights = await getLatest.current()
            if (highlights) return getDraft(highlights, color)
            showUnreportedFailure({ message: 'Not all highlights were loaded' })
          }}
          detailRoute={Routes.PLAYLIST_DETAILS}
          style={{ marginEnd: s(16) }}
        />
      ),
    })
    return () => setHeader({ headerRight: undefined })
  }, [setHeader, isConnected, isShown, getLatest, color])

  return null
}
