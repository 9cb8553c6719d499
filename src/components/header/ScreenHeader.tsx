import { useIsFocused, useTheme } from '@react-navigation/native'
import type { StackHeaderProps } from '@react-navigation/stack'
import { type ComponentProps, useEffect, useState } from 'react'
import { Animated, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { shallowEqual } from 'react-redux'

import { NavButtonTypes } from '@/core/appTypes'
import { MAX_NUM_LINES_IN_TITLE } from '@/core/constants'
import { isRecord } from '@/core/utils/isRecord'
import { memo } from '@/core/utils/memo'
import { inertIf } from '@/platform/focus/focus'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { s } from '@/theme/scale'
import { useSharedStyles } from '@/theme/sharedStyles'
import { truncatedStyle } from '@/theme/typography'

import { forgetHeaderOptions, useHeaderOptions } from './headerOptions'
import { NavButton } from './NavButton'

export type HeaderKind = 'standard' | 'plain' | 'custom'

type Props = StackHeaderProps & { kind: HeaderKind }

/** Beside a text button, a word this long ("Редактировать") breaks unless it is set smaller. */
const LONG_WORD = /\S{11}/

/** A component of its own, so that a change of focus does not re-render the header's buttons. */
function Frame(props: ComponentProps<typeof Animated.View>) {
  return <Animated.View {...inertIf(!useIsFocused())} {...props} />
}

/** The navigator passes new objects with the same content on every render. */
const arePropsEqual = (before: Props, after: Props) =>
  before.route === after.route &&
  !before.back === !after.back &&
  shallowEqual(before.options, after.options)

/**
 * Renders a screen's `title`, `headerTitle`, `headerLeft`, `headerRight`, `headerStyle`,
 * `headerTitleStyle`, `headerTintColor` and `headerTransparent`. A `height` in `headerStyle`
 * excludes the status bar.
 */
export const ScreenHeader = memo(function ScreenHeader({ kind, back, route, ...props }: Props) {
  const options = { ...props.options, ...useHeaderOptions(route.key) }
  useEffect(() => () => forgetHeaderOptions(route.key), [route.key])
  // Re-renders when the language changes, which the buttons' labels depend on.
  useTheme()
  const styles = useStyles()
  const shared = useSharedStyles()
  const { top } = useSafeAreaInsets()
  const { headerLeft, headerRight, headerTitle, headerTintColor: tintColor } = options
  const sideProps = { tintColor, canGoBack: back !== undefined }
  const box = { standard: shared.header, plain: styles.plain, custom: shared.headerWithTextWrap }

  const givenTitle = kind === 'custom' && isRecord(route.params) && route.params.title
  const title = [headerTitle, givenTitle, options.title].find((text) => typeof text === 'string')
  const titleLines = kind === 'custom' ? undefined : MAX_NUM_LINES_IN_TITLE
  const [hasWideButton, setHasWideButton] = useState(false)
  const isCrowded = hasWideButton && LONG_WORD.test(title ?? '')

  return (
    <Frame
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
          {headerLeft
            ? headerLeft(sideProps)
            : back && <NavButton buttonType={NavButtonTypes.BACK} color={tintColor} />}
        </View>
      </View>
      <View style={styles.title}>
        {typeof headerTitle === 'function'
          ? headerTitle({ children: title ?? '', tintColor })
          : !!title && (
              <Animated.Text
                role="heading"
                allowFontScaling={false}
                numberOfLines={titleLines}
                style={[
                  shared.headerTitle,
                  truncatedStyle(titleLines, title),
                  isCrowded && styles.smallTitle,
                  !!tintColor && { color: tintColor },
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
          {headerRight?.(sideProps)}
        </View>
      </View>
    </Frame>
  )
}, arePropsEqual)

const useStyles = makeStyles((colors) => ({
  row: { flexDirection: 'row', alignItems: 'center', boxSizing: 'content-box' },
  plain: { height: layout.TAB_BAR_HEIGHT, backgroundColor: colors.page },
  transparent: { backgroundColor: colors.transparent, pointerEvents: 'box-none' },
  // Both sides grow equally from the same minimum width, which centres the title; wider buttons
  // push it aside rather than cover it.
  side: { flexGrow: 1 },
  buttons: { flexDirection: 'row', alignItems: 'center', minWidth: layout.touchSize + s(20) },
  // As wide as the buttons, not as the side: its layout tells whether they crowd the title.
  endButtons: { alignSelf: 'flex-end', justifyContent: 'flex-end' },
  title: { flexShrink: 1, alignItems: 'center', paddingVertical: s(8) },
  smallTitle: { fontSize: s(16) },
}))
