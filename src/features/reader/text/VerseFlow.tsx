import { Fragment, type ReactElement, type Ref } from 'react'
import { View } from 'react-native'

import { Text } from '@/components/Text'

import type { VerseAppearance } from './useVerseAppearance'
import { getSpaceStyle, type VerseProps } from './verseProps'

interface Props {
  /** `Verse` elements with keys. */
  verses: ReactElement<VerseProps>[]
  appearance: VerseAppearance
  /** The index of the verse that is rendered between two empty views; -1 for none. */
  anchoredIndex: number
  startRef: Ref<View>
  endRef?: Ref<View>
}

/** Verses one below the other, or as one running text. */
export function VerseFlow({ verses, appearance, anchoredIndex, ...refs }: Props) {
  const { styles, oneVersePerLine } = appearance
  const views = verses.map((verse, index) => {
    if (oneVersePerLine) return verse
    const next = verses[index + 1]
    const spaceStyle = next && getSpaceStyle(verse.props, next.props)
    return (
      <Fragment key={verse.key}>
        {verse}
        {spaceStyle ? <Text style={spaceStyle}> </Text> : ' '}
      </Fragment>
    )
  })
  if (anchoredIndex >= 0) {
    views.splice(anchoredIndex + 1, 0, <View key="end" ref={refs.endRef} collapsable={false} />)
    views.splice(anchoredIndex, 0, <View key="start" ref={refs.startRef} collapsable={false} />)
  }
  if (oneVersePerLine) return <View>{views}</View>
  return <Text style={[styles.text, styles.paragraph]}>{views}</Text>
}
