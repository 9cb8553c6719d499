import { memo } from 'react'
import { Animated, Pressable, type GestureResponderEvent } from 'react-native'

import { useGrowingWidth } from '@/components/rows/useGrowingWidth'
import { Text } from '@/components/Text'
import type { DownloadProgress } from '@/core/records/download'
import { makeStyles } from '@/theme/makeStyles'
import { s, vs } from '@/theme/scale'

import { getCellMargin, getCellWidth } from './gridSizes'

const FILL_DURATION = 1000
/** A sliver shows that the download has begun. */
const BEGUN = 0.01

export type ChapterItemPress = (press: { chapter: number; event: GestureResponderEvent }) => void

interface Props {
  /** The number shown: of a chapter, or of a verse. */
  chapter: number
  /** Rendered as a green fill behind the number. */
  state?: DownloadProgress
  isDisabled?: boolean
  onPress: ChapterItemPress
  onLongPress?: ChapterItemPress
}

function Fill({ downloading, downloaded, percentageDownloaded }: DownloadProgress) {
  const styles = useStyles()
  const share = downloading ? BEGUN : Number(downloaded)
  const width = useGrowingWidth(share, FILL_DURATION, percentageDownloaded)
  if (share === 0) return null
  return <Animated.View style={[styles.fill, { width }]} testID="chapter-item-fill" />
}

/** A numbered cell of a `NumberGrid`. */
export const ChapterItem = memo(function ChapterItem(props: Props) {
  const { chapter, state, isDisabled = false, onPress, onLongPress } = props
  const styles = useStyles()

  return (
    <Pressable
      role="button"
      aria-label={String(chapter)}
      disabled={isDisabled}
      onPress={(event) => onPress({ chapter, event })}
      onLongPress={onLongPress && ((event) => onLongPress({ chapter, event }))}
      style={({ pressed }) => [
        styles.cell,
        state && styles.clipped,
        pressed && styles.pressed,
        isDisabled && styles.disabled,
      ]}
      testID="chapter-item"
    >
      {state && <Fill {...state} />}
      <Text variant="subtitleTwo" color={isDisabled ? 'secondaryText' : 'text'}>
        {String(chapter)}
      </Text>
    </Pressable>
  )
})

const useStyles = makeStyles((colors) => ({
  cell: {
    width: getCellWidth(),
    height: vs(40),
    margin: getCellMargin(),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: s(6),
    backgroundColor: colors.panel,
  },
  // Only where there may be a fill: a grid of clipped cells is slow to paint.
  clipped: { overflow: 'hidden' },
  pressed: { opacity: 0.7 },
  // In light mode the number's colour alone hardly differs.
  disabled: { opacity: 0.5 },
  fill: { position: 'absolute', top: 0, bottom: 0, start: 0, backgroundColor: colors.success },
}))
