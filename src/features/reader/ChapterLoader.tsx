import { useMemo } from 'react'
import { View } from 'react-native'
import { Rect } from 'react-native-svg'

import { getRandomNumber } from '@/core/utils/numbers'
import { Shimmer } from '@/platform/shimmer/Shimmer'
import { useAppSelector } from '@/store/shared/storeHooks'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { darkTheme } from '@/theme/palettes'
import { s, vs } from '@/theme/scale'
import { useAppDimensions } from '@/theme/useAppDimensions'

const LINE_SPACING = 25
const WORD_GAP = 2

/** Bars like the words of a page, as per cent of its width. */
function layOutBars(rowCount: number) {
  const bars: { row: number; x: number; width: number }[] = []
  for (let row = 0; row < rowCount; row++) {
    for (let x = 0; x <= 90;) {
      const width = getRandomNumber(10, Math.min(25, 100 - x))
      bars.push({ row, x, width })
      x += width + WORD_GAP
    }
  }
  return bars
}

/** Placeholder for the chapter's text while it loads. */
export function ChapterLoader({ isRTL }: { isRTL: boolean }) {
  const styles = useStyles()
  const isOldDevice = useAppSelector((state) => state.settings.isOldDevice)
  const rowCount = Math.floor(useAppDimensions().height / LINE_SPACING)
  const bars = useMemo(() => layOutBars(rowCount), [rowCount])

  return (
    <View style={styles.container} role="progressbar" aria-busy testID="chapter-loader">
      <Shimmer
        rtl={isRTL}
        animate={!isOldDevice}
        backgroundColor={darkTheme.skeletonShimmer}
        foregroundColor={darkTheme.skeleton}
      >
        {bars.map(({ row, x, width }, key) => (
          <Rect
            key={key}
            x={`${x}%`}
            y={row * vs(LINE_SPACING)}
            width={`${width}%`}
            height={vs(8)}
            rx={s(2)}
          />
        ))}
      </Shimmer>
    </View>
  )
}

const useStyles = makeStyles(() => ({
  // The greys are translucent, so they take on the tint of the page.
  container: { flex: 1, paddingHorizontal: layout.SCREEN_MARGIN, paddingTop: vs(24), opacity: 0.3 },
}))
