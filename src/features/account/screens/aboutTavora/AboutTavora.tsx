import { ScrollView } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { Button } from '@/components/controls/Button'
import { useScreenTitle } from '@/components/header/useScreenTitle'
import { openUrl } from '@/components/openUrl'
import { Snackbar } from '@/components/overlays/Snackbar'
import { Text } from '@/components/Text'
import { config } from '@/config'
import { ButtonTypes } from '@/core/appTypes'
import { translateText } from '@/i18n/translate'
import { useNotice } from '@/store/shared/hooks/useNotice'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

/** Only some dictionaries mention it. */
const LANGUAGE_COUNT = 1800

export function AboutTavora() {
  const styles = useStyles()
  const insets = useSafeAreaInsets()
  const { guard, snackbar } = useNotice()
  const description = translateText('aboutTheLumorasDescription', { number: LANGUAGE_COUNT })

  useScreenTitle(translateText('aboutLumoraBibleApp'))

  return (
    <>
      <ScrollView
        contentContainerStyle={[styles.content, { paddingBottom: insets.bottom + vs(12) }]}
      >
        {description.split(/\n+/).map((paragraph, index) => (
          <Text key={index} color="bodyText">
            {paragraph}
          </Text>
        ))}
        <Button
          testID="about-learn-more"
          type={ButtonTypes.GHOST_LIGHT}
          text={translateText('learnMoreAboutUs')}
          analyticsName="aboutBibleLearnMore"
          onPress={guard(() => openUrl(config.aboutPageUrl))}
        />
      </ScrollView>
      <Snackbar {...snackbar} />
    </>
  )
}

const useStyles = makeStyles(() => ({
  content: { gap: vs(16), paddingTop: vs(16), paddingHorizontal: layout.SCREEN_MARGIN },
}))
