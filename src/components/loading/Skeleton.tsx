import type { ReactNode } from 'react'
import { View, type StyleProp, type ViewStyle } from 'react-native'

import { isRTL } from '@/platform/direction/direction'
import { Shimmer } from '@/platform/shimmer/Shimmer'
import { makeStyles } from '@/theme/makeStyles'
import { useTheme } from '@/theme/ThemeProvider'

interface Props {
  /** `Rect` and `Circle` of react-native-svg, placed as for left to right. */
  children: ReactNode
  style?: StyleProp<ViewStyle>
  testID?: string
}

/** Renders shapes as a shimmering placeholder. */
export function Skeleton({ children, style, testID }: Props) {
  const styles = useStyles()
  const { theme: colors, isLightMode } = useTheme()
  return (
    <View style={[styles.container, style]} role="progressbar" aria-busy testID={testID}>
      <View style={[styles.shapes, isLightMode && styles.onLightPage]}>
        <Shimmer backgroundColor={colors.skeleton} foregroundColor={colors.skeletonShimmer}>
          {children}
        </Shimmer>
      </View>
    </View>
  )
}

const useStyles = makeStyles((colors) => ({
  container: { flex: 1, backgroundColor: colors.page },
  // Both themes share neutral greys. The page shines through, so that they take on its colour.
  shapes: { flex: 1, opacity: 0.4, transform: [{ scaleX: isRTL() ? -1 : 1 }] },
  onLightPage: { opacity: 0.16 },
}))
