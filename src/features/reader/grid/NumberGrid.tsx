import type { ReactElement } from 'react'
import { FlatList } from 'react-native'

import { Text } from '@/components/Text'
import { isRTL } from '@/platform/direction/direction'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import { COLUMNS, getCellMargin, getCellWidth } from './gridSizes'

/** Enough rows to fill a tall screen at once. */
const FIRST_ROWS = 18

interface Props {
  numbers: number[]
  /** The rows run in the direction of the Bible's script, whatever the interface's. */
  isBibleRTL: boolean
  renderCell: (number: number) => ReactElement
  heading?: string
  testID: string
}

/** The grid of a book's chapters or a chapter's verses. */
export function NumberGrid({ numbers, isBibleRTL, renderCell, heading, testID }: Props) {
  const styles = useStyles()
  return (
    <FlatList
      data={numbers}
      numColumns={COLUMNS}
      initialNumToRender={FIRST_ROWS}
      keyExtractor={String}
      renderItem={({ item }) => renderCell(item)}
      ListHeaderComponent={
        heading ? (
          <Text variant="alternateTitle" role="heading" style={styles.heading}>
            {heading}
          </Text>
        ) : null
      }
      contentContainerStyle={styles.content}
      columnWrapperStyle={[styles.row, isBibleRTL !== isRTL() && styles.reversed]}
      testID={testID}
    />
  )
}

const useStyles = makeStyles(() => ({
  content: { paddingVertical: vs(24) },
  heading: { marginBottom: vs(24), paddingHorizontal: layout.SCREEN_MARGIN, textAlign: 'center' },
  row: { alignSelf: 'center', width: COLUMNS * (getCellWidth() + 2 * getCellMargin()) },
  reversed: { flexDirection: 'row-reverse' },
}))
