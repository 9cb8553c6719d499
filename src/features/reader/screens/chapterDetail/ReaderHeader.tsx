import { memo } from 'react'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { IconButton } from '@/components/controls/IconButton'
import { Text } from '@/components/Text'
import { Touchable } from '@/components/controls/Touchable'
import { MAX_NUM_LINES_IN_TITLE } from '@/core/constants'
import { translateText } from '@/i18n/translate'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { s } from '@/theme/scale'
import { useSharedStyles } from '@/theme/sharedStyles'

import type { ReaderTheme } from '../../readerThemes'

interface Props {
  title: string
  theme: ReaderTheme
  /**
   * The button sits on the side where the Bible's lines begin, whatever the interface's direction.
   */
  shouldForceRTL: boolean
  isLandscape: boolean
  onCollapsePress: () => void
  onTitlePress: () => void
}

export const ReaderHeader = memo(function ReaderHeader(props: Props) {
  const { title, theme, shouldForceRTL, isLandscape, onCollapsePress, onTitlePress } = props
  const styles = useStyles()
  const shared = useSharedStyles()
  const { top, left, right } = useSafeAreaInsets()
  const insets = { paddingTop: top, paddingHorizontal: s(16) + Math.max(left, right) }

  return (
    <View testID="reader-header" style={[insets, { backgroundColor: theme.headerBackground }]}>
      <View style={[styles.row, isLandscape && styles.low, shouldForceRTL && styles.mirrored]}>
        <IconButton
          name="chevron-down"
          aria-label={translateText('collapse')}
          color={theme.headerIcons}
          rippleColor={theme.divider}
          onPress={onCollapsePress}
          style={styles.side}
        />
        <Touchable
          testID="reader-title"
          aria-label={title}
          accessibilityHint={translateText('goToChapter')}
          disabled={!title}
          rippleColor={theme.divider}
          onPress={onTitlePress}
          style={styles.title}
        >
          <Text
            role="heading"
            numberOfLines={MAX_NUM_LINES_IN_TITLE}
            style={[
              shared.headerTitle,
              shouldForceRTL && styles.otherScript,
              { color: theme.headerTitle },
            ]}
          >
            {title}
          </Text>
        </Touchable>
        <View style={styles.side} />
      </View>
    </View>
  )
})

const useStyles = makeStyles(() => ({
  row: {
    minHeight: layout.CHAPTER_DETAIL_HEADER_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  low: { minHeight: layout.touchSize },
  mirrored: { flexDirection: 'row-reverse' },
  otherScript: { letterSpacing: 0, fontSize: 16 },
  side: { width: layout.touchSize, height: layout.touchSize },
  title: { flexShrink: 1, paddingHorizontal: s(12), paddingVertical: 8, borderRadius: 8 },
}))
