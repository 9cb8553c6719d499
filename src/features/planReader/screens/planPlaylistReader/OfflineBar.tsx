import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { PlaybackFailure } from '@/features/player/controls/PlaybackFailure'
import { useReaderTheme } from '@/features/reader/readerThemes'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

/** Stands in for the player while none of the recordings can be had. */
export function OfflineBar() {
  const styles = useStyles()
  const theme = useReaderTheme()
  const { bottom } = useSafeAreaInsets()
  const colors = { backgroundColor: theme.miniPlayerBackground, borderTopColor: theme.trackBar }
  return (
    <View style={[styles.bar, colors, { paddingBottom: bottom + vs(20) }]}>
      <PlaybackFailure color={theme.miniPlayerText} />
    </View>
  )
}

const useStyles = makeStyles(() => ({
  bar: { alignItems: 'center', paddingTop: vs(20), borderTopWidth: 0.5 },
}))
