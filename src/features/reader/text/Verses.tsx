import { Fragment } from 'react'
import { View } from 'react-native'

import { Text } from '@/components/Text'
import type { WireVerse } from '@/core/records/chapter'

import { Verse } from './Verse'
import { type ChapterViewProps, getVerseProps } from './verseProps'

type Props = ChapterViewProps & { verses: Pick<WireVerse, 'verseStart' | 'verseText'>[] }

/** A chapter from its plain verses: one below the other, or as one running text. */
export function Verses({ verses, ...chapter }: Props) {
  const { styles, oneVersePerLine } = chapter.appearance
  // By position: Bibles that divide a verse into 3a and 3b send its number twice.
  const views = verses.map(({ verseStart, verseText }, position) => {
    const view = <Verse key={position} text={verseText} {...getVerseProps(verseStart, chapter)} />
    return oneVersePerLine ? view : <Fragment key={position}>{view} </Fragment>
  })

  const anchored = verses.findIndex(({ verseStart }) => verseStart === chapter.scrollTarget)
  if (anchored >= 0) {
    views.splice(anchored, 0, <View key="anchor" ref={chapter.anchorRef} collapsable={false} />)
  }

  if (oneVersePerLine) return <View>{views}</View>
  return <Text style={[styles.text, styles.paragraph]}>{views}</Text>
}
