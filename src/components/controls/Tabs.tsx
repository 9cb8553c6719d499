import { View } from 'react-native'

import { memo } from '@/core/utils/memo'
import { fonts } from '@/theme/fonts'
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
  const minWidth = Math.floor(useAppDimensions().width / tabs.length)

  return (
    <View style={styles.bar} testID={testID}>
      <HorizontalScrollView followsWheel contentContainerStyle={styles.grow}>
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
                style={[styles.grow, styles.tab, { minWidth }, isSelected && styles.selected]}
              >
                <Text
                  variant="caption"
                  color={isSelected ? 'text' : 'secondaryText'}
                  style={styles.label}
                >
                  {label}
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
