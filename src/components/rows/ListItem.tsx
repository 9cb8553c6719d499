import { use } from 'react'
import { ActivityIndicator, View, type StyleProp, type ViewStyle } from 'react-native'

import { isBibleApproved } from '@/core/utils/bibleUtils'
import { changeJXRToESV } from '@/core/utils/versionCodes'
import { translateText } from '@/i18n/translate'
import { s } from '@/theme/scale'
import { useColors } from '@/theme/ThemeProvider'

import { ContentTypeIcons } from './ContentTypeIcons'
import { Icon } from '../Icon'
import { Text } from '../Text'
import { VerifiedIcon, type VerifiedIconPress } from './VerifiedIcon'
import { DownloadFill } from './DownloadFill'
import { ListItemMedia } from './ListItemMedia'
import { useListItemStyles } from './listItemStyles'
import type { ListRow } from './ListRow'
import { RowLayout } from './RowLayout'
import { RowSwipe } from './RowSwipe'

interface Props {
  row: ListRow
  /** The first line, where it differs from the row's title. */
  text?: string
  onPress?: () => void
  onVerifiedIconPress?: VerifiedIconPress
  style?: StyleProp<ViewStyle>
  testID?: string
}

const isUnavailable = (row: ListRow) => row.isTextOnly && !row.available
const isPlaying = (row: ListRow) => row.isSelected && !row.isTextOnly

/** The app's list row. Put it in a `SwipeableRow` to give it swipe buttons. */
export function ListItem({ row, text = row.title, onVerifiedIconPress, ...layout }: Props) {
  const styles = useListItemStyles()
  const colors = useColors()
  const { description, downloading, percentageDownloaded = 0 } = row
  const label = [
    text,
    typeof description === 'string' && changeJXRToESV(description),
    isUnavailable(row) && translateText('notAvailable'),
  ]

  // While the row shows its buttons, the spinner is in the one that was pressed.
  const isSwiped = use(RowSwipe)?.isOpen
  const spinner = row.isStopping && !isSwiped && (
    <ActivityIndicator
      color={colors.secondaryText}
      size={s(24)}
      aria-label={translateText('stopPlan')}
    />
  )

  function getIconColor() {
    if (isUnavailable(row)) return colors.outline
    return isPlaying(row) && row.available !== false ? colors.text : row.color
  }

  return (
    <View style={styles.item}>
      {(downloading || percentageDownloaded === 1) && (
        <DownloadFill key={row.id} share={percentageDownloaded} />
      )}
      <RowLayout
        testID="list-item"
        {...layout}
        aria-label={label.filter(Boolean).join(', ')}
        media={<ListItemMedia row={row} iconColor={getIconColor()} />}
        actionItem={spinner || row.actionItem}
      >
        <Text
          numberOfLines={2}
          style={[
            styles.title,
            isPlaying(row) && styles.selectedTitle,
            isUnavailable(row) && styles.dimmed,
          ]}
        >
          {text}
        </Text>
        <SecondLine row={row} onVerifiedIconPress={onVerifiedIconPress} />
      </RowLayout>
    </View>
  )
}

function SecondLine({ row, onVerifiedIconPress }: Pick<Props, 'row' | 'onVerifiedIconPress'>) {
  const styles = useListItemStyles()
  const colors = useColors()
  const { description } = row

  if (!description) return null
  if (typeof description !== 'string') {
    return <ContentTypeIcons data={description} containerStyle={styles.contentTypes} />
  }
  return (
    <View style={styles.secondLine}>
      <Text
        numberOfLines={row.descriptionLines ?? 1}
        style={[
          styles.description,
          isPlaying(row) && styles.selectedDescription,
          isUnavailable(row) && styles.dimmed,
        ]}
      >
        {changeJXRToESV(description)}
      </Text>
      {isBibleApproved(description) && <VerifiedIcon onIconPress={onVerifiedIconPress} />}
      {isUnavailable(row) && (
        <View style={styles.notAvailable}>
          <Icon name="not-available" size={s(12)} color={colors.brandLight} />
          <Text numberOfLines={1} color="brandLight" style={styles.notAvailableText}>
            {translateText('notAvailable')}
          </Text>
        </View>
      )}
    </View>
  )
}
