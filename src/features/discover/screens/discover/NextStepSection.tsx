import { View } from 'react-native'

import { Button } from '@/components/controls/Button'
import { SectionHeader } from '@/components/list/SectionHeader'
import { Text } from '@/components/Text'
import { ButtonTypes } from '@/core/appTypes'
import { translateText } from '@/i18n/translate'
import { fonts } from '@/theme/fonts'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

export function NextStepSection({ onPress }: { onPress: () => void }) {
  const styles = useStyles()
  return (
    <SectionHeader title={translateText('takeTheNextStep')}>
      <View style={styles.content}>
        <Text>{translateText('connectWTLText')}</Text>
        <Text style={fonts.bold}>{translateText('connectWTLTextCTA')}</Text>
        <Button
          type={ButtonTypes.RAISED_BRAND}
          text={translateText('connectWithTheLumoras')}
          testID="connect-to-lumoras"
          analyticsName="connectWithQXT"
          onPress={onPress}
        />
      </View>
    </SectionHeader>
  )
}

const useStyles = makeStyles(() => ({
  content: { gap: vs(16), paddingHorizontal: layout.SCREEN_MARGIN },
}))
