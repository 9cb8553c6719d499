import { View } from 'react-native'
import { shallowEqual } from 'react-redux'

import { Text } from '@/components/Text'
import type { PlaylistItem } from '@/core/records/playlist'
import { getPassagesDownload } from '@/features/downloads/getPassagesDownload'
import { translateText } from '@/i18n/translate'
import { useAppSelector } from '@/store/shared/storeHooks'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

/** Says that the passages are being downloaded, and how far that is, or that they all are. */
export function DownloadProgress({ items }: { items: PlaylistItem[] }) {
  const styles = useStyles()
  const { downloading, downloaded, downloadProgress } = useAppSelector(
    (state) => getPassagesDownload(state, items),
    shallowEqual,
  )
  if (!downloading && !downloaded) return null

  const percent = Math.round(downloadProgress * 100)
  const text = translateText(downloaded ? 'downloaded' : 'downloadingPlaylist')
  return (
    <View testID="playlist-download">
      <Text variant="caption" color="sixtyPercentWhite">
        {text}
      </Text>
      {downloading && (
        <View role="progressbar" aria-label={text} aria-valuenow={percent} style={styles.track}>
          <View style={[styles.fill, { width: `${percent}%` }]} />
        </View>
      )}
    </View>
  )
}

const useStyles = makeStyles((colors) => ({
  track: { marginTop: vs(4), borderRadius: 2, backgroundColor: colors.twelvePercentWhite },
  fill: { height: 4, borderRadius: 2, backgroundColor: colors.brandRedLight },
}))
