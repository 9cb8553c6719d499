import { memo, useMemo } from 'react'
import { View } from 'react-native'
import { Path } from 'react-native-svg'

import { getRandomNumber } from '@/core/utils/numbers'
import { Shimmer } from '@/platform/shimmer/Shimmer'
import { useAppSelector } from '@/store/shared/storeHooks'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { darkTheme } from '@/theme/palettes'
import { s, vs } from '@/theme/scale'
import { useAppDimensions } from '@/theme/useAppDimensions'

const LINE_SPACING = 25
const WORD_GAP = 5

/** The path of a bar with rounded corners. */
function drawBar(x: number, y: number, width: number) {
  const r = s(2)
  const [across, down] = [width - 2 * r, vs(8) - 2 * r]
  const corner = (dx: number, dy: number) => `a${r},${r} 0 0 1 ${dx},${dy}`
  const topAndRight = `h${across}${corner(r, r)}v${down}${corner(-r, r)}`
  return `M${x + r},${y}${topAndRight}h${-across}${corner(-r, -r)}v${-down}${corner(r, -r)}z`
}

/** Bars like the words of a page. */
function drawPage(pageWidth: number, pageHeight: number) {
  const bars: string[] = []
  for (let row = 0; row < Math.floor(pageHeight / LINE_SPACING); row++) {
    for (let x = 0; x <= pageWidth * 0.9;) {
      const width = Math.min((getRandomNumber(10, 25) * pageWidth) / 100, pageWidth - x)
      bars.push(drawBar(x, row * vs(LINE_SPACING), width))
      x += width + WORD_GAP
    }
  }
  return bars.join('')
}

/** Placeholder for the chapter's text while it loads. */
export const ChapterLoader = memo(function ChapterLoader({ isRTL }: { isRTL: boolean }) {
  const styles = useStyles()
  const isOldDevice = useAppSelector((state) => state.settings.isOldDevice)
  const { width, height } = useAppDimensions()
  // One shape for all bars, which renders much faster than a hundred.
  const page = useMemo(() => drawPage(width - 2 * layout.SCREEN_MARGIN, height), [width, height])

  return (
    <View style={styles.container} role="progressbar" aria-busy testID="chapter-loader">
      <Shimmer
        rtl={isRTL}
        animate={!isOldDevice}
        backgroundColor={darkTheme.skeletonShimmer}
        foregroundColor={darkTheme.skeleton}
      >
        <Path d={page} />
      </Shimmer>
    </View>
  )
})

const useStyles = makeStyles(() => ({
  // The greys are translucent, so they take on the tint of the page.
  container: { flex: 1, paddingHorizontal: layout.SCREEN_MARGIN, paddingTop: vs(24), opacity: 0.3 },
}))
