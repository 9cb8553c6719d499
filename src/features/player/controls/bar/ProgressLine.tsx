/*
 * Draws a thin line along the top edge of its parent, filled up to the played share of the track.
 */
import { View } from 'react-native'

import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import { useProgress } from '../../usePlayback'

/** The duration in seconds assumed while a track's length is unknown. */
const USUAL_DURATION = 180

export function ProgressLine() {
  const styles = useStyles()
  const { position, duration } = useProgress()
  // An unknown duration of 0 would divide by zero, so 180 replaces it: second 45 then fills 25%.
  // The cap keeps a longer track from overflowing the line.
  const share = Math.min(position / (duration || USUAL_DURATION), 1)

  return (
    <View style={styles.line}>
      <View style={[styles.fill, { width: `${share * 100}%` }]} />
    </View>
  )
}

const useStyles = makeStyles((colors) => ({
  line: {
    position: 'absolute',
    top: 0,
    start: 0,
    end: 0,
    height: vs(2),
    backgroundColor: colors.tint,
    pointerEvents: 'none',
  },
  fill: { flex: 1, backgroundColor: colors.brand },
}))
