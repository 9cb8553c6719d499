import type { ReactElement } from 'react'
import { ScrollView, View } from 'react-native'

import { ItemGroups } from '@/components/list/ItemGroups'
import { Text } from '@/components/Text'
import { isRTL } from '@/platform/direction/direction'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import { COLUMNS, getCellMargin, getCellWidth } from './gridSizes'

/** Enough to fill a tall screen. */
const FIRST_ROWS = 16

interface Props {
  numbers: number[]
  /** The rows run in the direction of the Bible's script, whatever the interface's. */
  isBibleRTL: boolean
  /** Returns an element with a key. */
  renderCell: (number: number) => ReactElement
  heading?: string
  testID: string
}

/**
 * The grid of a book's chapters or a chapter's verses. There are at most 176, which a virtualised
 * list would only wrap in more components.
 */
export function NumberGrid({ numbers, isBibleRTL, renderCell, heading, testID }: Props) {
  const styles = useStyles()
  return (
    <ScrollView contentContainerStyle={styles.content} testID={testID}>
      {heading && (
        <Text variant="alternateTitle" role="heading" style={styles.heading}>
          {heading}
        </Text>
      )}
      <View style={[styles.cells, isBibleRTL !== isRTL() && styles.reversed]}>
        <ItemGroups firstCount={FIRST_ROWS * COLUMNS}>{numbers.map(renderCell)}</ItemGroups>
      </View>
    </ScrollView>
  )
}

const useStyles = makeStyles(() => ({
  content: { paddingVertical: vs(24) },
  heading: { marginBottom: vs(24), paddingHorizontal: layout.SCREEN_MARGIN, textAlign: 'center' },
  cells: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignSelf: 'center',
    // One point more than a row needs, or a rounded width could move its last cell to the next.
    width: COLUMNS * (getCellWidth() + 2 * getCellMargin()) + 1,
  },
  reversed: { flexDirection: 'row-reverse' },
}))
