import { View } from 'react-native'

import { isBibleApproved } from '@/core/utils/bibleUtils'
import { translateText } from '@/i18n/translate'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import { IconButton } from './controls/IconButton'
import { Text } from './Text'
import { VerifiedIcon, type VerifiedIconPress } from './rows/VerifiedIcon'

interface Props {
  title: string
  subtitle?: string
  smallTitle?: boolean
  /** For a page with a reader theme of its own. */
  textColor?: string
  /** Given for a passage whose text is not available: shows the download button. */
  download?: { bibleId: string; bookId: string; onPress: () => void }
  /** Allows the badge, if the subtitle names an approved translation. */
  renderIcon?: boolean
  onVerifiedIconPress?: VerifiedIconPress
}

/** A passage's reference, with its Bible's name below. */
export function VerseTitle(props: Props) {
  const { title, subtitle, smallTitle, textColor, download, renderIcon } = props
  const styles = useStyles()
  const themed = !!textColor && { color: textColor }

  return (
    <View style={styles.block} testID="verse-title">
      <View style={styles.row}>
        <Text
          role="heading"
          variant={smallTitle ? 'headingFive' : 'headingFour'}
          style={[styles.title, themed]}
        >
          {title}
        </Text>
        {download && (
          <IconButton
            name="file-download"
            aria-label={translateText('download')}
            color={textColor}
            analyticsName="downloadBook"
            analyticsAttributes={{ bibleId: download.bibleId, bookId: download.bookId }}
            onPress={download.onPress}
            testID="verse-title-download"
          />
        )}
      </View>
      {!!subtitle && (
        <View style={styles.row}>
          <Text variant="overline" color="bodyText" style={[styles.subtitle, themed]}>
            {subtitle}
          </Text>
          {renderIcon && isBibleApproved(subtitle) && (
            <VerifiedIcon onIconPress={props.onVerifiedIconPress} />
          )}
        </View>
      )}
    </View>
  )
}

const useStyles = makeStyles(() => ({
  block: { gap: vs(8) },
  row: { flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1 },
  subtitle: { flexShrink: 1, textTransform: 'uppercase' },
}))
