import { View } from 'react-native'

import { Text } from '@/components/Text'
import type { DecisionRecord } from '@/core/records/decision'
import { BannerBackground } from '@/features/sharing/BannerBackground'
import { translateText } from '@/i18n/translate'
import { fonts } from '@/theme/fonts'
import { makeStyles } from '@/theme/makeStyles'
import { ms, vs } from '@/theme/scale'

import { formatDecisionDate } from '../../decisionRecord'

export function DecisionCard({ decision }: { decision: DecisionRecord }) {
  const styles = useStyles()
  const uname = decision.name.trim()
  const date = formatDecisionDate(decision.date)
  return (
    <View style={styles.card}>
      <BannerBackground />
      <Text variant="subtitleTwo" color="darkText" style={styles.text}>
        {uname
          ? translateText('decisionCardMessage', { uname, date })
          : translateText('iAcceptedJesusOn', { date })}
      </Text>
    </View>
  )
}

const useStyles = makeStyles(() => ({
  card: { justifyContent: 'center', minHeight: vs(88), marginVertical: vs(8), padding: ms(16) },
  text: { ...fonts.bold, textAlign: 'center' },
}))
