import { View } from 'react-native'

import { makeStyles } from '@/theme/makeStyles'
import { s, vs } from '@/theme/scale'
import { useColors } from '@/theme/ThemeProvider'

import { Icon } from './Icon'
import { Text } from './Text'

interface Props {
  type: 'success' | 'warning' | 'error' | 'info'
  text: string
}

/** A notice whose colours say what kind it is. */
export function AlertBox({ type, text }: Props) {
  const styles = useStyles()
  const colors = useColors()
  const fill = {
    backgroundColor: colors[`${type}Background`],
    borderColor: colors[`${type}Border`],
  }

  return (
    <View role="alert" style={[styles.box, fill]} testID="alert-box">
      <Icon name="warning" size={s(16)} color={colors[`${type}Text`]} />
      <Text variant="caption" color={`${type}Text`} style={styles.text}>
        {text}
      </Text>
    </View>
  )
}

const useStyles = makeStyles(() => ({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: s(8),
    paddingHorizontal: s(12),
    paddingVertical: vs(10),
    borderWidth: 1,
    borderRadius: 5,
  },
  text: { flex: 1 },
}))
