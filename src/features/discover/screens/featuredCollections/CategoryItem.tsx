import { View } from 'react-native'

import { Icon } from '@/components/Icon'
import { RowLayout } from '@/components/rows/RowLayout'
import { Text } from '@/components/Text'
import type { CollectionPlaylist } from '@/core/records/collection'
import { translateText } from '@/i18n/translate'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { useColors } from '@/theme/ThemeProvider'

import { DownloadControl } from './DownloadControl'

const MAX_LINES = 4

interface Props {
  item: CollectionPlaylist
  bibleCanBeDownloaded: boolean
  onCategoryPressed: (item: CollectionPlaylist) => void
}

export function CategoryItem({ item, bibleCanBeDownloaded, onCategoryPressed }: Props) {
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
            <DownloadControl item={item} bibleCanBeDownloaded={bibleCanBeDownloaded} />
          </View>
          <Icon name="chevron-right" color={colors.secondaryText} />
        </View>
      }
    >
      <Text color="bodyText" numberOfLines={MAX_LINES}>
        {item.name}
      </Text>
      <Text variant="caption" color="secondaryText">
        {count}
      </Text>
    </RowLayout>
  )
}

const useStyles = makeStyles(() => ({
  row: { flexGrow: 0 },
  actions: { flexDirection: 'row', alignItems: 'center' },
  download: { width: layout.touchSize, alignItems: 'center' },
}))
