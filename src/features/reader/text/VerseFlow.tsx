import { Fragment, type ReactElement, type Ref } from 'react'
import { View } from 'react-native'
import { shallowEqual } from 'react-redux'

import { Text } from '@/components/Text'
import { memo } from '@/core/utils/memo'

import type { VerseAppearance } from './useVerseAppearance'
import { getSpaceStyle, type VerseProps } from './verseProps'

const GROUP_SIZE = 16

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
export function VerseFlow({ verses, anchoredIndex, ...shared }: Props) {
  const { styles, oneVersePerLine } = shared.appearance
  const groups = []
  for (let start = 0; start < verses.length; start += GROUP_SIZE) {
    const end = start + GROUP_SIZE
    const hasAnchor = start <= anchoredIndex && anchoredIndex < end
    groups.push(
      <VerseGroup
        key={start}
        verses={verses.slice(start, end)}
        next={verses[end]?.props}
        anchoredIndex={hasAnchor ? anchoredIndex - start : -1}
        {...shared}
      />,
    )
  }
  if (oneVersePerLine) return <View>{groups}</View>
  return <Text style={[styles.text, styles.paragraph]}>{groups}</Text>
}

type GroupProps = Props & { next: VerseProps | undefined }

const isSameGroup = (
  { verses: versesBefore, next: nextBefore, ...before }: GroupProps,
  { verses, next, ...props }: GroupProps,
) =>
  shallowEqual(before, props) &&
  shallowEqual(nextBefore, next) &&
  verses.length === versesBefore.length &&
  verses.every((verse, index) => shallowEqual(verse.props, versesBefore[index]?.props))

// For each component that React skips, it looks for changed contexts all the way up to the root. So
// the verses that have not changed are skipped a group at a time.
const VerseGroup = memo(function VerseGroup(props: GroupProps) {
  const { verses, next, appearance, anchoredIndex, startRef, endRef } = props
  const views = verses.map((verse, index) => {
    if (appearance.oneVersePerLine) return verse
    const after = verses[index + 1]?.props ?? next
    const spaceStyle = after && getSpaceStyle(verse.props, after)
    return (
      <Fragment key={verse.key}>
        {verse}
        {spaceStyle ? <Text style={spaceStyle}> </Text> : ' '}
      </Fragment>
    )
  })
  if (anchoredIndex >= 0) {
    views.splice(anchoredIndex + 1, 0, <View key="end" ref={endRef} collapsable={false} />)
    views.splice(anchoredIndex, 0, <View key="start" ref={startRef} collapsable={false} />)
  }
  return views
}, isSameGroup)
