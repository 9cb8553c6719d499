import { Pressable, View } from 'react-native'

import { IconButton } from '@/components/controls/IconButton'
import { placeTooltip } from '@/components/overlays/placeTooltip'
import { translateText } from '@/i18n/translate'
import { useBackPress } from '@/platform/browserHistory/useBackPress'
import { isRTL } from '@/platform/direction/direction'
import { makeStyles } from '@/theme/makeStyles'

const SIZE = 52
const POINTER = 12
/** Keeps the button clear of the finger. */
const GAP = 20

/** The touched point within the parent, and the parent's width. */
export interface TooltipPlace {
  x: number
  y: number
  width: number
}

interface Props extends TooltipPlace {
  onDelete: () => unknown
  onClose: () => void
}

export function DeleteTooltip({ x, y, width, onDelete, onClose }: Props) {
  const styles = useStyles()
  useBackPress(true, onClose)
  const left = placeTooltip(x, SIZE, width)
  const start = isRTL() ? width - left - SIZE : left
  const isAbove = y >= SIZE + GAP

  return (
    <>
      <Pressable aria-label={translateText('close')} onPress={onClose} style={styles.backdrop} />
      <View
        style={[styles.box, { start, top: isAbove ? y - SIZE - GAP : y + GAP }]}
        testID="tooltipContainer"
      >
        <View style={[styles.pointer, { top: (isAbove ? SIZE : 0) - POINTER / 2 }]} />
        <IconButton
          name="delete"
          aria-label={translateText('delete')}
          color="#FFFFFF"
          onPress={() => {
            onDelete()
            onClose()
          }}
          testID="deleteButton"
        />
      </View>
    </>
  )
}

const useStyles = makeStyles((colors) => ({
  backdrop: { position: 'absolute', inset: 0 },
  box: {
    position: 'absolute',
    width: SIZE,
    height: SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: colors.brand,
  },
  pointer: {
    position: 'absolute',
    width: POINTER,
    height: POINTER,
    backgroundColor: colors.brand,
    transform: [{ rotate: '45deg' }],
  },
}))
