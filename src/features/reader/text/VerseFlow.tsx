import type { ComponentProps, Ref } from 'react'
import { View, type ViewInstance } from 'react-native'

import { ItemGroups } from '@/components/list/ItemGroups'
import { Text } from '@/components/Text'

import type { VerseAppearance } from './useVerseAppearance'
import { Verse } from './Verse'
import { getSharedHighlight } from './verseProps'

interface Props {
  verses: ComponentProps<typeof Verse>[]
  appearance: VerseAppearance
  /** The index of the verse that is rendered between two empty views; -1 for none. */
  anchoredIndex: number
  startRef: Ref<ViewInstance>
  endRef?: Ref<ViewInstance>
}

/** Verses one below the other, or as one running text. */
export function VerseFlow({ verses, appearance, anchoredIndex, ...anchors }: Props) {
  const { styles, oneVersePerLine } = appearance
  const content = (
    <ItemGroups>
      {verses.map((verse, index) => (
        <Verse
          // Not its number: Bibles that divide a verse into 3a and 3b send that twice.
          key={index}
          {...verse}
          {...(index === anchoredIndex && anchors)}
          spaceColor={getSharedHighlight(verse, verses[index + 1])}
        />
      ))}
    </ItemGroups>
  )
  if (oneVersePerLine) return <View>{content}</View>
  return <Text style={[styles.text, styles.paragraph]}>{content}</Text>
}
