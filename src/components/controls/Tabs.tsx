import { memo, useEffectEvent, useLayoutEffect, useRef } from 'react'
import { type LayoutRectangle, type ScrollViewInstance, View } from 'react-native'

import { isRTL } from '@/platform/direction/direction'
import { mirrorScrollOffset } from '@/platform/direction/scrollOffset'
import { fonts } from '@/theme/fonts'
import { toCapitals } from '@/i18n/toCapitals'
import { makeStyles } from '@/theme/makeStyles'
import { s, vs } from '@/theme/scale'
import { useAppDimensions } from '@/theme/useAppDimensions'

import { HorizontalScrollView } from '../list/HorizontalScrollView'
import { Text } from '../Text'
import { Touchable } from './Touchable'

interface Props<Key extends string> {
  tabs: { key: Key; label: string }[]
  selectedKey: Key
  onSelect: (key: Key) => void
  testID?: string
}

function TabBar<Key extends string>({ tabs, selectedKey, onSelect, testID }: Props<Key>) {
  const styles = useStyles()
  const { width } = useAppDimensions()
  const minWidth = Math.floor(width / tabs.length)
  const bar = useRef<ScrollViewInstance>(null)
  const frames = useRef(new Map<Key, LayoutRectangle>())

  /** Scrolls the selected tab to the middle of the bar, or as close to it as possible. */
  function showSelected(animated: boolean) {
    const selected = frames.current.get(selectedKey)
    const total = tabs.reduce((sum, { key }) => sum + (frames.current.get(key)?.width ?? 0), 0)
    if (!selected || total <= width) return
    const start = isRTL() ? total - selected.x - selected.width : selected.x
    const centred = start - (width - selected.width) / 2
    const offset = Math.min(Math.max(centred, 0), total - width)
    bar.current?.scrollTo({ x: mirrorScrollOffset(offset, total - width), animated })
  }
  const onSelectionChange = useEffectEvent(() => showSelected(true))
  useLayoutEffect(() => onSelectionChange(), [selectedKey])

  return (
    <View style={styles.bar} testID={testID}>
      <HorizontalScrollView ref={bar} followsWheel contentContainerStyle={styles.grow}>
        <View role="tablist" style={[styles.grow, styles.row]}>
          {tabs.map(({ key, label }) => {
            const isSelected = key === selectedKey
            return (
              <Touchable
                key={key}
                role="tab"
                aria-label={label}
                aria-selected={isSelected}
                onPress={() => onSelect(key)}
                onLayout={({ nativeEvent }) => {
                  frames.current.set(key, nativeEvent.layout)
                  showSelected(false)
                }}
                style={[styles.grow, styles.tab, { minWidth }, isSelected && styles.selected]}
              >
                <Text
                  variant="caption"
                  color={isSelected ? 'text' : 'secondaryText'}
                  style={styles.label}
                >
                  {toCapitals(label)}
                </Text>
              </Touchable>
            )
          })}
        </View>
      </HorizontalScrollView>
    </View>
  )
}

/**
 * A row of tabs that share the width, and scroll sideways when their labels need more. As a sticky
 * header it would otherwise render each time its position is measured.
 */
export const Tabs = memo(TabBar) as typeof TabBar

const useStyles = makeStyles((colors) => ({
  bar: {
    backgroundColor: colors.page,
    borderBottomWidth: 1,
    borderColor: colors.tint,
  },
  grow: { flexGrow: 1 },
  row: { flexDirection: 'row' },
  tab: {
    height: vs(56),
    justifyContent: 'center',
    paddingHorizontal: s(10),
    borderBottomWidth: 2,
    borderColor: colors.transparent,
  },
  selected: { borderColor: colors.brand },
  label: { ...fonts.bold, textAlign: 'center', textTransform: 'uppercase' },
}))
