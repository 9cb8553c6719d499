import { View } from 'react-native'

import { translateText } from '@/i18n/translate'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { ms, s, vs } from '@/theme/scale'

import { IconButton } from '../controls/IconButton'
import { showFaqs } from '../showFaqs'
import { Text } from '../Text'

const TITLES = ['discover', 'myBible', 'myLibrary', 'myAccount'] as const

/** Longer titles ("Minha biblioteca") only fit beside the buttons in a smaller size. */
const LONG_TITLE_LENGTH = 11

interface Props {
  title: (typeof TITLES)[number]
  /** Without it there is no search button. */
  onSearchPress?: () => void
}

/** The title row of a tab's first screen. */
export function TabHeader({ title, onSearchPress }: Props) {
  const styles = useStyles()
  // The same size for all four tabs, so that titles don't change size from tab to tab.
  const isSmall = TITLES.some((key) => translateText(key).length > LONG_TITLE_LENGTH)

  return (
    <View style={styles.row}>
      <Text
        variant="headingFour"
        role="heading"
        style={[styles.title, isSmall && styles.smallTitle]}
      >
        {translateText(title)}
      </Text>
      {onSearchPress && (
        <IconButton
          name="search"
          testID="search-header"
          analyticsName="search-header"
          aria-label={translateText('searchYourBible')}
          size={s(20)}
          onPress={onSearchPress}
          style={styles.button}
        />
      )}
      <IconButton
        name="help-outline"
        testID="support-header"
        analyticsName="support-header"
        aria-label={translateText('support')}
        size={s(20)}
        onPress={showFaqs}
        style={styles.button}
      />
    </View>
  )
}

const useStyles = makeStyles(() => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    marginTop: vs(16),
    marginBottom: vs(24),
    paddingHorizontal: layout.SCREEN_MARGIN,
  },
  title: { flex: 1 },
  smallTitle: { fontSize: s(26), lineHeight: ms(36) },
  // The end margin lines the icon, rather than its touch area, up with the screen's margin.
  button: { width: s(36), height: s(36), marginStart: s(12), marginEnd: -s(36 / 5) },
}))
