import { View } from 'react-native'

import { ContentTypeIcons } from '@/components/rows/ContentTypeIcons'
import { ListItemMedia } from '@/components/rows/ListItemMedia'
import { useListItemStyles } from '@/components/rows/listItemStyles'
import type { Availability } from '@/components/rows/ListRow'
import { RowLayout } from '@/components/rows/RowLayout'
import { Text } from '@/components/Text'
import { VerifiedIcon, type VerifiedIconPress } from '@/components/rows/VerifiedIcon'
import { isBibleApproved } from '@/core/utils/bibleUtils'
import { changeJXRToESV } from '@/core/utils/versionCodes'
import { makeStyles } from '@/theme/makeStyles'
import { s, vs } from '@/theme/scale'

/** With a name of one line. */
export const getBibleRowHeight = () =>
  Math.max(s(52), vs(24) + vs(4) + Math.max(s(22), vs(24))) + 2 * vs(16)

export interface BibleItem {
  type: 'BIBLE'
  abbr: string
  name: string
  language?: string
  /** Absent where it is not known what the Bible offers. */
  description?: Availability
}

interface Props<Item> {
  item: Item
  onItemPressed?: (item: Item) => void
  onVerifiedIconPress?: VerifiedIconPress
}

export function BibleListItem<Item extends BibleItem>(props: Props<Item>) {
  const { item, onItemPressed, onVerifiedIconPress } = props
  const { abbr, name, language, description } = item
  const styles = useStyles()
  const rowStyles = useListItemStyles()
  const versionCode = abbr.slice(3)

  return (
    <RowLayout
      testID="bible-list-item"
      aria-label={[changeJXRToESV(versionCode), name, language].filter(Boolean).join(', ')}
      media={<ListItemMedia row={item} />}
      onPress={onItemPressed && (() => onItemPressed(item))}
    >
      <View style={styles.line}>
        <Text numberOfLines={2} style={[rowStyles.title, styles.name]}>
          {name}
        </Text>
        {isBibleApproved(versionCode) && <VerifiedIcon onIconPress={onVerifiedIconPress} />}
      </View>
      <View style={[styles.line, styles.details]}>
        {description && <ContentTypeIcons data={description} />}
        {!!language && description && <Text style={rowStyles.description}>-</Text>}
        {!!language && (
          <Text numberOfLines={1} style={rowStyles.description}>
            {language}
          </Text>
        )}
      </View>
    </RowLayout>
  )
}

const useStyles = makeStyles(() => ({
  line: { flexDirection: 'row', alignItems: 'center' },
  name: { flexShrink: 1 },
  details: { gap: s(8), minHeight: s(22) },
}))
