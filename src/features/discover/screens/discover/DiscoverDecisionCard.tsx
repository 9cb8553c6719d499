import { Image, Pressable } from 'react-native'

import { SectionHeader } from '@/components/list/SectionHeader'
import { Text } from '@/components/Text'
import { formatDecisionDate, getDecision } from '@/features/decision/decisionRecord'
import { translateText } from '@/i18n/translate'
import followJesus from '@/resources/images/followJesus.png'
import { useAppSelector } from '@/store/shared/storeHooks'
import { fonts } from '@/theme/fonts'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { ms, s, vs } from '@/theme/scale'

export function DiscoverDecisionCard({ onPress }: { onPress: () => void }) {
  const styles = useStyles()
  const date = useAppSelector((state) => getDecision(state).date)
  const title = date
    ? translateText('iAcceptedJesusOn', { date: formatDecisionDate(date) })
    : translateText('followJesus')
  const text = translateText(date ? 'iHaveMadeTheDecision' : 'discoverWhyJesusCame')

  return (
    <SectionHeader title={title} titleContainerStyle={!!date && styles.tallTitle}>
      <Pressable
        testID="discover-donate"
        role="button"
        aria-label={text}
        onPress={onPress}
        style={({ pressed }) => [styles.card, pressed && styles.pressed]}
      >
        <Image source={followJesus} style={styles.picture} aria-hidden />
        <Text variant="subtitleTwo" color="ivory" style={styles.text}>
          {text}
        </Text>
      </Pressable>
    </SectionHeader>
  )
}

const useStyles = makeStyles((colors) => ({
  tallTitle: { minHeight: vs(80) },
  card: {
    justifyContent: 'center',
    minHeight: s(140),
    marginHorizontal: layout.SCREEN_MARGIN,
    marginBottom: vs(16),
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: colors.teal,
  },
  pressed: { opacity: 0.7 },
  picture: { position: 'absolute', width: '100%', height: '100%' },
  // Lifted into the picture's dark sky, where it is easiest to read.
  text: {
    ...fonts.bold,
    paddingHorizontal: ms(24),
    paddingTop: s(14),
    paddingBottom: s(46),
    textAlign: 'center',
  },
}))
