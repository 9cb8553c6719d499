import { View } from 'react-native'

import { Icon } from '@/components/Icon'
import { IconButton } from '@/components/IconButton'
import { ProgressRing } from '@/components/rows/ProgressRing'
import { RowLayout } from '@/components/rows/RowLayout'
import { Text } from '@/components/Text'
import type { CollectionPlaylist } from '@/core/records/collection'
import { translateText } from '@/i18n/translate'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { useColors } from '@/theme/ThemeProvider'

const MAX_LINES = 4

interface Props {
  item: CollectionPlaylist
  bibleCanBeDownloaded: boolean
  onCategoryPressed: (item: CollectionPlaylist) => void
  onDownloadPress: (item: CollectionPlaylist) => void
}

export function CategoryItem(props: Props) {
  const { item, onCategoryPressed } = props
  const styles = useStyles()
  const colors = useColors()
  const count = `${item.itemCount} ${translateText(item.itemCount === 1 ? 'result' : 'results')}`

  return (
    <RowLayout
      testID={`collection-playlist-${item.playlistId}`}
      aria-label={`${item.name}, ${count}`}
      onPress={() => onCategoryPressed(item)}
      style={styles.row}
      actionItem={
        <View style={styles.actions}>
          <View style={styles.download}>
            <DownloadControl {...props} />
          </View>
          <Icon name="chevron-right" color={colors.sixtyPercentWhite} />
        </View>
      }
    >
      <Text color="eightySevenPercentWhite" numberOfLines={MAX_LINES}>
        {item.name}
      </Text>
      <Text variant="caption" color="seventyPercentWhite">
        {count}
      </Text>
    </RowLayout>
  )
}

function DownloadControl({ item, bibleCanBeDownloaded, onDownloadPress }: Props) {
  const colors = useColors()

  if (item.downloaded) {
    return (
      <View accessible role="img" aria-label={translateText('downloaded')}>
        <Icon name="check" color={colors.greenBrand} />
      </View>
    )
  }
  if (item.downloading) {
    const percentage = Math.round(100 * (item.downloadProgress ?? 0))
    return (
      <View
        accessible
        role="progressbar"
        aria-label={translateText('downloading')}
        aria-valuenow={percentage}
      >
        <ProgressRing
          percentage={percentage}
          size={layout.HEADER_ICON_SIZE}
          color={colors.greenBrand}
        />
      </View>
    )
  }
  return (
    // Not `disabled`: the press is reported either way, and must not fall through to the row.
    <IconButton
      name="file-download"
      aria-label={translateText('download')}
      color={bibleCanBeDownloaded ? colors.white : colors.disabledIcon}
      analyticsName="downloadPlaylist"
      analyticsAttributes={{ item }}
      onPress={() => bibleCanBeDownloaded && onDownloadPress(item)}
    />
  )
}

const useStyles = makeStyles(() => ({
  row: { flexGrow: 0 },
  actions: { flexDirection: 'row', alignItems: 'center' },
  download: { width: layout.touchSize, alignItems: 'center' },
}))
