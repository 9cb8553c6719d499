/*
 * Shows an icon and a text in a bordered row, and has the text announced through `AlertText`. The
 * type affects colours only; the icon stays the same.
 */
import { View } from 'react-native'

import { makeStyles } from '@/theme/makeStyles'
import { s, vs } from '@/theme/scale'
import { useColors } from '@/theme/ThemeProvider'

import { AlertText } from './AlertText'
import { Icon } from './Icon'

interface Props {
  /**
   * Each value is also the prefix of three theme colours, so a new type needs all three in the
   * theme.
   */
  type: 'success' | 'warning' | 'error' | 'info'
  text: string
}

/** A notice whose colours say what kind it is. */
export function AlertBox({ type, text }: Props) {
  const styles = useStyles()
  const colors = useColors()
  // For `error` this reads `errorBackground` and `errorBorder`; icon and text use `errorText`.
  const fill = {
    backgroundColor: colors[`${type}Background`],
    borderColor: colors[`${type}Border`],
  }

  return (
    <View style={[styles.box, fill]} testID="alert-box">
      <Icon name="warning" size={s(16)} color={colors[`${type}Text`]} />
      <AlertText variant="caption" color={`${type}Text`} style={styles.text}>
        {text}
      </AlertText>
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
