import { type StyleProp, View, type ViewStyle } from 'react-native'

import { translateText } from '@/i18n/translate'
import { makeStyles } from '@/theme/makeStyles'
import { colorNames } from '@/theme/palettes'
import { s } from '@/theme/scale'

import { Touchable } from './Touchable'

interface Props {
  /** Not given where a press applies the colour instead of filtering by it. */
  selectedColor?: string
  /** Receives "" when the chosen colour is pressed again. */
  onColorPressed: (color: string) => void
  containerStyle?: StyleProp<ViewStyle>
}

/** The five highlight colours in a row, with a ring around the chosen one. */
export function HighlightColorsFilter({ selectedColor, onColorPressed, containerStyle }: Props) {
  const styles = useStyles()

  return (
    <View style={[styles.row, containerStyle]}>
      {colorNames.map(({ name, color }) => (
        <Touchable
          key={name}
          testID={`highlight-color-${name}`}
          aria-label={translateText(name)}
          {...(selectedColor !== undefined && {
            role: 'checkbox',
            'aria-checked': color === selectedColor,
          })}
          rippleColor={`${color}66`}
          onPress={() => onColorPressed(color === selectedColor ? '' : color)}
          style={styles.touchArea}
        >
          <View style={[styles.ring, color === selectedColor && styles.chosenRing]}>
            <View style={[styles.disc, { backgroundColor: color }]} />
          </View>
        </Touchable>
      ))}
    </View>
  )
}

const useStyles = makeStyles((colors) => ({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  touchArea: { padding: s(5), borderRadius: 999 },
  ring: {
    width: s(30),
    height: s(30),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 999,
    borderWidth: 2,
    borderColor: colors.transparent,
  },
  chosenRing: { borderColor: colors.text },
  disc: { width: s(20), height: s(20), borderRadius: 999 },
}))
