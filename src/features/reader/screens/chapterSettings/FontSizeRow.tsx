import { useState } from 'react'
import { View } from 'react-native'

import { Slider } from '@/components/controls/Slider'
import { Text } from '@/components/Text'
import { translateText } from '@/i18n/translate'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { ms } from '@/theme/scale'
import { useSharedStyles } from '@/theme/sharedStyles'

import { useSetting } from './useSetting'

const MIN_SIZE = 14
const MAX_SIZE = 32

export function FontSizeRow() {
  const styles = useStyles()
  const { leftToRightRow, flexContainer } = useSharedStyles()
  const [fontSize, setFontSize] = useSetting('fontSize')
  // Stored on release only: each new size lays out the whole chapter behind this screen.
  const [dragged, setDragged] = useState<number>()

  return (
    <View style={[styles.row, leftToRightRow]} testID="settings-font-size-container">
      <Text aria-hidden variant="caption">
        A
      </Text>
      <Slider
        value={dragged ?? fontSize}
        min={MIN_SIZE}
        max={MAX_SIZE}
        isLeftToRight
        onChange={setDragged}
        onRelease={(size) => {
          setFontSize(size)
          setDragged(undefined)
        }}
        aria-label={translateText('textOptions')}
        style={flexContainer}
        testID="settings-font-size-slider"
      />
      <Text aria-hidden style={styles.large}>
        A
      </Text>
    </View>
  )
}

const useStyles = makeStyles(() => ({
  row: { alignItems: 'center', gap: ms(12), paddingHorizontal: layout.SCREEN_MARGIN },
  large: { fontSize: ms(32), lineHeight: ms(37) },
}))
