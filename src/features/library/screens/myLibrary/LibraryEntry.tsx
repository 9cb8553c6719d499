import { Icon, type IconName } from '@/components/Icon'
import { Text } from '@/components/Text'
import { Touchable } from '@/components/controls/Touchable'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { s, vs } from '@/theme/scale'
import { useColors } from '@/theme/ThemeProvider'

interface Props {
  text: string
  icon: IconName
  onPress: () => void
  testID: string
}

export function LibraryEntry({ text, icon, ...props }: Props) {
  const styles = useStyles()
  const colors = useColors()
  return (
    <Touchable {...props} aria-label={text} rippleColor={colors.tint} style={styles.row}>
      <Icon name={icon} color={colors.secondaryText} style={styles.icon} />
      <Text style={styles.text}>{text}</Text>
    </Touchable>
  )
}

const useStyles = makeStyles(() => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: s(22),
    minHeight: vs(60),
    paddingHorizontal: layout.SCREEN_MARGIN,
  },
  icon: { width: layout.iconColumn },
  text: { flex: 1 },
}))
