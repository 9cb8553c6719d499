import { useIsFocused } from '@react-navigation/native'
import { useState } from 'react'
import { useWindowDimensions, View } from 'react-native'

import { translateText } from '@/i18n/translate'
import { useBackPress } from '@/platform/browserHistory/useBackPress'
import { isRTL } from '@/platform/direction/direction'
import { makeStyles } from '@/theme/makeStyles'
import { ms, s } from '@/theme/scale'
import { useAppDimensions } from '@/theme/useAppDimensions'

import { AlertText } from '../AlertText'
import { IconButton } from '../controls/IconButton'
import { placeTooltip } from './placeTooltip'

/** The box is black in both themes. */
const CONTENT_COLOR = '#FFFFFF'

export interface TextTooltipProps {
  visible: boolean
  /** `top`: the top edge within the parent. `left`: the point in the window to centre on. */
  position: { top: number; left: number }
  text: string
  onClose: () => void
}

/** A short explanation floating over a screen. Its parent has to be as wide as the screen. */
export function TextTooltip({ visible, position, text, onClose }: TextTooltipProps) {
  const styles = useStyles()
  const windowWidth = useWindowDimensions().width
  const appWidth = useAppDimensions().width
  const [width, setWidth] = useState(0)
  useBackPress(useIsFocused() && visible, onClose)

  if (!visible) return null

  const left = placeTooltip(position.left - (windowWidth - appWidth) / 2, width, appWidth)
  const start = isRTL() ? appWidth - left - width : left

  return (
    <View
      testID="tooltip"
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      // Measured while invisible at the screen's edge, where nothing constrains its width.
      style={[styles.box, { top: position.top }, width ? { start } : styles.unmeasured]}
    >
      <AlertText variant="caption" style={styles.text}>
        {text}
      </AlertText>
      <IconButton
        name="close"
        testID="close-tooltip-button"
        aria-label={translateText('close')}
        color={CONTENT_COLOR}
        size={s(18)}
        hitSlop={15}
        onPress={onClose}
      />
    </View>
  )
}

const useStyles = makeStyles(() => ({
  box: {
    position: 'absolute',
    zIndex: 1000,
    flexDirection: 'row',
    alignItems: 'center',
    paddingStart: s(12),
    borderRadius: s(5),
    backgroundColor: '#000000',
  },
  unmeasured: { start: 0, opacity: 0 },
  text: { maxWidth: s(220), paddingVertical: ms(10), color: CONTENT_COLOR },
}))
