/*
 * Centres a spinner in the brand colour on the page's background. `containerStyle` comes last in
 * the style array, so a caller can override the fill, the alignment or the background.
 */
import { ActivityIndicator, View, type StyleProp, type ViewStyle } from 'react-native'

import { makeStyles } from '@/theme/makeStyles'
import { s } from '@/theme/scale'
import { useColors } from '@/theme/ThemeProvider'

interface Props {
  containerStyle?: StyleProp<ViewStyle>
}

/** A spinner that fills its parent. */
export function LoadingIndicator({ containerStyle }: Props) {
  const styles = useStyles()
  const colors = useColors()
  return (
    <View style={[styles.container, containerStyle]} testID="loading-indicator">
      <ActivityIndicator color={colors.brand} size={s(34)} />
    </View>
  )
}

const useStyles = makeStyles((colors) => ({
  container: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.page,
  },
}))
