import { View } from 'react-native'

import { Text } from '@/components/Text'
import { Touchable } from '@/components/controls/Touchable'
import { toCapitals } from '@/i18n/toCapitals'
import { translateText } from '@/i18n/translate'
import { isRTL } from '@/platform/direction/direction'
import { fonts } from '@/theme/fonts'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { s } from '@/theme/scale'
import { truncatedStyle } from '@/theme/typography'

const LINES = 3

interface Props {
  text: string
  onReadMore: () => void
}

/** Three lines, with "Read more" over the end of the last. */
export function FilmDetailDescription({ text, onReadMore }: Props) {
  const styles = useStyles()
  return (
    <View style={styles.container}>
      <Text
        variant="bodyTextTwo"
        color="secondaryText"
        numberOfLines={LINES}
        // Cut off right below the last line, since the next one's Arabic letters reach up to there.
        style={truncatedStyle(LINES, '')}
      >
        {text}
      </Text>
      <Touchable
        aria-label={translateText('readMore')}
        onPress={onReadMore}
        hitSlop={12}
        style={styles.readMore}
      >
        <Text variant="bodyTextTwo" color="secondaryText">
          {'... '}
          <Text color="text" style={styles.label}>
            {toCapitals(translateText('readMore'))}
          </Text>
        </Text>
      </Touchable>
    </View>
  )
}

const useStyles = makeStyles((colors) => ({
  container: { marginHorizontal: layout.SCREEN_MARGIN },
  readMore: {
    position: 'absolute',
    end: 0,
    bottom: 0,
    backgroundColor: colors.page,
    // Fades out the letter that the control would otherwise cut in half.
    boxShadow: `${s(isRTL() ? 8 : -8)}px ${s(4)}px ${s(6)}px ${s(2)}px ${colors.page}`,
  },
  label: { ...fonts.bold, textTransform: 'uppercase' },
}))
