import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/Text'
import { Touchable } from '@/components/controls/Touchable'
import { translateText } from '@/i18n/translate'
import { readerFonts } from '@/theme/fonts'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import type { ColorName } from '@/theme/palettes'
import { ms, s, vs } from '@/theme/scale'
import { useColors, useTheme } from '@/theme/ThemeProvider'

import { useSetting } from './useSetting'

export function ThemeAndFontRow() {
  const styles = useStyles()
  const [theme, setTheme] = useSetting('theme')
  const [font, setFont] = useSetting('fontFamily')
  const { isLightMode } = useTheme()
  const themes = [
    { value: '0', color: 'whiteThemeSwatch' },
    // This reader theme depends on the app's own theme.
    { value: '1', color: isLightMode ? 'page' : 'teal' },
    { value: '2', color: 'brand' },
  ] as const

  return (
    <View style={styles.row}>
      <View role="radiogroup" style={styles.group}>
        {themes.map(({ value, color }, index) => (
          <Choice
            key={value}
            label={`${translateText('readerMode')} ${index + 1}`}
            color={color}
            isChosen={value === theme}
            onPress={() => setTheme(value)}
          />
        ))}
      </View>
      <View role="radiogroup" style={styles.group}>
        {readerFonts.map(({ name, regular }, index) => (
          <Choice
            key={name}
            label={name}
            color="panel"
            isChosen={index === font}
            onPress={() => setFont(index)}
          >
            <Text style={[styles.letter, regular]}>A</Text>
          </Choice>
        ))}
      </View>
    </View>
  )
}

interface ChoiceProps {
  label: string
  color: ColorName
  isChosen: boolean
  onPress: () => void
  children?: ReactNode
}

function Choice({ label, color, isChosen, onPress, children }: ChoiceProps) {
  const styles = useStyles()
  const colors = useColors()
  return (
    <Touchable
      role="radio"
      aria-label={label}
      aria-checked={isChosen}
      onPress={onPress}
      style={[styles.ring, isChosen && styles.chosen]}
    >
      <View style={[styles.disc, { backgroundColor: colors[color] }]}>{children}</View>
    </Touchable>
  )
}

const useStyles = makeStyles((colors) => ({
  row: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingVertical: vs(14),
    paddingHorizontal: layout.SCREEN_MARGIN,
  },
  group: { flexDirection: 'row', gap: s(4) },
  ring: {
    width: s(46),
    height: s(46),
    padding: 3,
    borderRadius: 999,
    borderWidth: 2,
    borderColor: colors.transparent,
  },
  chosen: { borderColor: colors.text },
  disc: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 999,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: colors.outline,
  },
  letter: { fontSize: ms(22), lineHeight: ms(28) },
}))
