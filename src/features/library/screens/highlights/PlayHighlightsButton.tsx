import { FileSetTypes } from '@/core/appTypes'
import type { WireHighlight } from '@/core/records/annotation'
import type { CandidateItem } from '@/core/records/playlist'
import { Routes } from '@/core/routes'
import { PlayAsPlaylistButton } from '@/features/playlists/PlayAsPlaylistButton'
import { translateText } from '@/i18n/translate'
import { colorNames } from '@/theme/palettes'
import { s } from '@/theme/scale'

type Highlight = Omit<WireHighlight, 'id'>

function toCandidate(highlight: Highlight): CandidateItem {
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

/** Plays the highlights of the chosen colour, or all of them. */
export function PlayHighlightsButton(props: { highlights: Highlight[]; color: string }) {
  function getDraft() {
    const title = translateText('highlights')
    const chosen = colorNames.find(({ color }) => color === props.color)
    return {
      name: chosen ? `${title}: ${translateText(chosen.name)}` : title,
      candidates: props.highlights.map(toCandidate),
    }
  }

  return (
    <PlayAsPlaylistButton
      testID="play-highlights"
      analyticsName="highlightPlaylistCreate"
      getDraft={getDraft}
      detailRoute={Routes.PLAYLIST_DETAILS}
      style={{ marginEnd: s(16) }}
    />
  )
}
