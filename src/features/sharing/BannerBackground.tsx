import { View } from 'react-native'

import { makeStyles } from '@/theme/makeStyles'
import { darkTheme as colors } from '@/theme/palettes'
import { ms } from '@/theme/scale'

/** Fills its parent with the orange of the share and decision cards, the same in both themes. */
export function BannerBackground() {
  const styles = useStyles()
  return (
    <View style={styles.banner}>
      <View style={[styles.circle, styles.startCircle]} />
      <View style={[styles.circle, styles.endCircle]} />
    </View>
  )
}

const useStyles = makeStyles(() => ({
  banner: {
    position: 'absolute',
    inset: 0,
    borderRadius: 5,
    overflow: 'hidden',
    backgroundColor: '#FBB24A',
  },
  circle: {
    position: 'absolute',
    width: ms(130),
    height: ms(130),
    borderRadius: ms(65),
    backgroundColor: colors.brandLight,
  },
  startCircle: { start: -ms(50), top: -ms(50) },
  endCircle: { end: -ms(40), bottom: -ms(70) },
}))
