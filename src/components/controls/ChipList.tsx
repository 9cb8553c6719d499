import { View, type StyleProp, type ViewStyle } from 'react-native'

import { makeStyles } from '@/theme/makeStyles'
import { ms, s, vs } from '@/theme/scale'

import { Text } from '../Text'
import { Touchable } from './Touchable'

interface Chip {
  name: string
  /** For selectable chips: whether this one is selected. */
  active?: boolean
}

interface Props<Item> {
  data: readonly Item[]
  onItemPressed: (item: Item) => void
  /** Whether the chips flow in rows that wrap; otherwise each has a line of its own. */
  vertical?: boolean
  containerStyle?: StyleProp<ViewStyle>
}

export function ChipList<Item extends Chip>(props: Props<Item>) {
  const { data, onItemPressed, vertical = true, containerStyle } = props
  const styles = useStyles()
  return (
    <View style={[styles.list, vertical && styles.wrapping, containerStyle]}>
      {data.map((item) => (
        <Touchable
          key={item.name}
          role={item.active === undefined ? 'button' : 'radio'}
          aria-label={item.name}
          aria-checked={item.active}
          hitSlop={s(4)}
          onPress={() => onItemPressed(item)}
          style={[styles.chip, item.active && styles.active]}
          testID="chip"
        >
          <Text variant="caption" color={item.active ? 'chipTextSelected' : 'chipText'}>
            {item.name}
          </Text>
        </Touchable>
      ))}
    </View>
  )
}

const useStyles = makeStyles((colors) => ({
  list: { alignItems: 'flex-start', gap: s(8) },
  wrapping: { flexDirection: 'row', flexWrap: 'wrap' },
  chip: {
    maxWidth: '100%',
    minHeight: vs(35),
    justifyContent: 'center',
    paddingHorizontal: ms(14),
    borderRadius: vs(35),
    backgroundColor: colors.panel,
  },
  active: { backgroundColor: colors.teal },
}))
