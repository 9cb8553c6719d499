import { View } from 'react-native'
import { shallowEqual } from 'react-redux'

import { Icon } from '@/components/Icon'
import { IconButton } from '@/components/controls/IconButton'
import { DownloadRing } from '@/components/rows/DownloadRing'
import type { CollectionPlaylist } from '@/core/records/collection'
import { getPassagesDownload } from '@/features/downloads/getPassagesDownload'
import { downloadPlaylist } from '@/features/downloads/requests/downloadRequests'
import { getUserPlaylist } from '@/features/playlists/playlistSelectors'
import { translateText } from '@/i18n/translate'
import { useNoConnectionCallback } from '@/store/shared/hooks/useNoConnectionCallback'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'
import { useColors } from '@/theme/ThemeProvider'

interface Props {
  item: CollectionPlaylist
  bibleCanBeDownloaded: boolean
}

export function DownloadControl({ item, bibleCanBeDownloaded }: Props) {
  const colors = useColors()
  const dispatch = useAppDispatch()
  // The playlist's own page may know newer passages than the collection.
  const passages = useAppSelector(
    (state) => getUserPlaylist(state, String(item.playlistId))?.items ?? item.details?.items,
  )
  const { downloaded, downloading, downloadProgress } = useAppSelector(
    (state) => getPassagesDownload(state, passages),
    shallowEqual,
  )
  const download = useNoConnectionCallback(() => dispatch(downloadPlaylist(passages ?? [])))

  if (downloaded) {
    return (
      <View accessible role="img" aria-label={translateText('downloaded')}>
        <Icon name="check" color={colors.success} />
      </View>
    )
  }
  if (downloading) {
    return <DownloadRing share={downloadProgress} label={translateText('downloading')} />
  }
  return (
    // Not `disabled`: the press is reported either way, and must not fall through to the row.
    <IconButton
      name="file-download"
      aria-label={translateText('download')}
      color={bibleCanBeDownloaded ? colors.text : colors.disabledIcon}
      analyticsName="downloadPlaylist"
      analyticsAttributes={{ item }}
      onPress={() => bibleCanBeDownloaded && download()}
    />
  )
}
