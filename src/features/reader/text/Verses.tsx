import type { WireVerse } from '@/core/records/chapter'

import { VerseFlow } from './VerseFlow'
import { type ChapterViewProps, getVerseProps } from './verseProps'

type Props = ChapterViewProps & { verses: Pick<WireVerse, 'verseStart' | 'verseText'>[] }

/** A chapter from its plain verses. */
export function Verses({ verses, ...chapter }: Props) {
  return (
    <VerseFlow
      verses={verses.map(({ verseStart, verseText }) => ({
        ...getVerseProps(verseStart, chapter),
        text: verseText,
      }))}
      appearance={chapter.appearance}
      anchoredIndex={verses.findIndex(({ verseStart }) => verseStart === chapter.anchoredVerse)}
      startRef={chapter.startRef}
      endRef={chapter.endRef}
    />
  )
}
