import type { WireVerse } from '@/core/records/chapter'

import { Verse } from './Verse'
import { VerseFlow } from './VerseFlow'
import { type ChapterViewProps, getVerseProps } from './verseProps'

type Props = ChapterViewProps & { verses: Pick<WireVerse, 'verseStart' | 'verseText'>[] }

/** A chapter from its plain verses. */
export function Verses({ verses, ...chapter }: Props) {
  return (
    <VerseFlow
      // By position: Bibles that divide a verse into 3a and 3b send its number twice.
      verses={verses.map(({ verseStart, verseText }, position) => (
        <Verse key={position} text={verseText} {...getVerseProps(verseStart, chapter)} />
      ))}
      appearance={chapter.appearance}
      anchoredIndex={verses.findIndex(({ verseStart }) => verseStart === chapter.anchoredVerse)}
      startRef={chapter.startRef}
      endRef={chapter.endRef}
    />
  )
}
