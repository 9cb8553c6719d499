import { Animated } from 'react-native'

import { makeStyles } from '@/theme/makeStyles'

import { useGrowingWidth } from './useGrowingWidth'

const STEP_DURATION = 400

/** A bar behind a row that grows, tenth by tenth, with the downloaded share (0 to 1). */
export function DownloadFill({ share }: { share: number }) {
  const styles = useStyles()
  const width = useGrowingWidth(Math.floor(share * 10) / 10, STEP_DURATION)
  return <Animated.View style={[styles.fill, { width }]} testID="download-fill" />
}

const useStyles = makeStyles((colors) => ({
  fill: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    backgroundColor: colors.success,
    // At full strength the row's texts could not be read on it.
    opacity: 0.4,
  },
}))
