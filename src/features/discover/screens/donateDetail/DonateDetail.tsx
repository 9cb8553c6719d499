import { Image, ScrollView } from 'react-native'

import { Button } from '@/components/controls/Button'
import { useSafeListEnd } from '@/components/list/useSafeListEnd'
import { openUrl } from '@/components/openUrl'
import { Text } from '@/components/Text'
import { config } from '@/config'
import { ButtonTypes } from '@/core/appTypes'
import { translateText } from '@/i18n/translate'
import donate from '@/resources/images/donate.png'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { s, vs } from '@/theme/scale'

export function DonateDetail() {
  const styles = useStyles()
  const safeEnd = useSafeListEnd()
  return (
    <ScrollView alwaysBounceVertical={false} contentContainerStyle={[styles.content, safeEnd]}>
      <Text variant="headingFour" role="heading">
        {translateText('shareGodsWordWithThe')}
      </Text>
      <Image source={donate} style={styles.picture} aria-hidden />
      <Text variant="bodyTextTwo">{translateText('overHalfOfTheWorlds')}</Text>
      <Button
        type={ButtonTypes.RAISED_BRAND}
        text={translateText('donateOnline')}
        testID="donateOnline"
        analyticsName="donateOnline"
        onPress={() => openUrl(config.donateUrl)}
      />
    </ScrollView>
  )
}

const useStyles = makeStyles(() => ({
  content: { gap: vs(24), paddingHorizontal: layout.SCREEN_MARGIN },
  picture: { width: '100%', height: s(240), borderRadius: 8 },
}))
