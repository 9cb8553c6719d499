import { useRoute, useTheme } from '@react-navigation/native'
import { type ComponentProps, useEffect, useState } from 'react'
import { Animated, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { NavButtonTypes } from '@/core/appTypes'
import { MAX_NUM_LINES_IN_TITLE } from '@/core/constants'
import { isRecord } from '@/core/utils/isRecord'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { s } from '@/theme/scale'
import { useSharedStyles } from '@/theme/sharedStyles'
import { truncatedStyle } from '@/theme/typography'

import { forgetHeaderOptions, useHeaderOptions } from './headerOptions'
import { NavButton } from './NavButton'

interface Props {
  /**
   * "plain" is shorter, for screens that style it themselves; "custom" is taller, and its title wraps
   * and is the route parameter `title`.
   */
  kind?: 'standard' | 'plain' | 'custom'
  /** What differs from the usual back button. */
  leftButton?: Partial<ComponentProps<typeof NavButton>>
}

/** Beside a text button, a word this long ("Редактировать") breaks unless it is set smaller. */
const LONG_WORD = /\S{11}/

/** Shows what the screen has passed to `useSetHeader`. */
export function ScreenHeader({ kind = 'standard', leftButton }: Props) {
  const { key, params } = useRoute()
  const options = useHeaderOptions(key)
  useEffect(() => () => forgetHeaderOptions(key), [key])
  // Re-renders when the language changes, which the buttons' labels depend on.
  useTheme()
  const styles = useStyles()
  const shared = useSharedStyles()
  const { top } = useSafeAreaInsets()
  const box = { standard: shared.header, plain: styles.plain, custom: shared.headerWithTextWrap }

  const givenTitle = kind === 'custom' && isRecord(params) && params.title
  const title = typeof givenTitle === 'string' ? givenTitle : options.title
  const titleLines = kind === 'custom' ? undefined : MAX_NUM_LINES_IN_TITLE
  const [hasWideButton, setHasWideButton] = useState(false)
  const isCrowded = hasWideButton && LONG_WORD.test(title ?? '')

  return (
    <Animated.View
      testID="screen-header"
      style={[
        styles.row,
        box[kind],
        { paddingTop: top },
        options.headerTransparent && styles.transparent,
        options.headerStyle,
      ]}
    >
      <View style={styles.side}>
        <View style={styles.buttons}>
          {options.headerLeft ? (
            options.headerLeft()
          ) : (
            <NavButton buttonType={NavButtonTypes.BACK} {...leftButton} />
          )}
        </View>
      </View>
      <View style={styles.title}>
        {!!title && (
          <Animated.Text
            role="heading"
            allowFontScaling={false}
            numberOfLines={titleLines}
            style={[
              shared.headerTitle,
              truncatedStyle(titleLines, title),
              isCrowded && styles.smallTitle,
              options.headerTitleStyle,
            ]}
          >
            {title}
          </Animated.Text>
        )}
      </View>
      <View style={styles.side}>
        <View
          style={[styles.buttons, styles.endButtons]}
          onLayout={({ nativeEvent }) => setHasWideButton(nativeEvent.layout.width > s(96))}
        >
          {options.headerRight?.()}
        </View>
      </View>
    </Animated.View>
  )
}

const useStyles = makeStyles((colors) => ({
  row: { flexDirection: 'row', alignItems: 'center', boxSizing: 'content-box', zIndex: 1 },
  plain: { height: layout.TAB_BAR_HEIGHT, backgroundColor: colors.page },
  transparent: {
    position: 'absolute',
    top: 0,
    start: 0,
    end: 0,
    backgroundColor: colors.transparent,
    pointerEvents: 'box-none',
  },
  // Both sides grow equally from the same minimum width, which centres the title; wider buttons
  // push it aside rather than cover it.
  side: { flexGrow: 1 },
  buttons: { flexDirection: 'row', alignItems: 'center', minWidth: layout.touchSize + s(20) },
  // As wide as the buttons, not as the side: its layout tells whether they crowd the title.
  endButtons: { alignSelf: 'flex-end', justifyContent: 'flex-end' },
  title: { flexShrink: 1, alignItems: 'center', paddingVertical: s(8) },
  smallTitle: { fontSize: s(16) },
}))
