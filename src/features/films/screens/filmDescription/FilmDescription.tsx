import { ScrollView } from 'react-native'

import { Button } from '@/components/controls/Button'
import { useScreenTitle } from '@/components/header/useScreenTitle'
import { useSafeListEnd } from '@/components/list/useSafeListEnd'
import { openUrl } from '@/components/openUrl'
import { Text } from '@/components/Text'
import { ButtonTypes } from '@/core/appTypes'
import type { ScreenProps } from '@/core/screenProps'
import { translateText } from '@/i18n/translate'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

export function FilmDescription({ route }: ScreenProps<'DISCOVER_FILM_DESCRIPTION'>) {
  const styles = useStyles()
  const safeEnd = useSafeListEnd()
  const { name, description, copyright, url } = route.params.film

  useScreenTitle(name)

  return (
    <ScrollView contentContainerStyle={[styles.content, safeEnd]}>
      <Text color="bodyText">{translateText(description)}</Text>
      <Text variant="alternateTitle" role="heading" style={styles.heading}>
        {translateText('copyrights')}
      </Text>
      <Text variant="bodyTextTwo" color="bodyText">
        {copyright}
      </Text>
      <Button
        type={ButtonTypes.GHOST_LIGHT}
        text={translateText('visitWebsite')}
        analyticsName="filmWebsite"
        onPress={() => openUrl(url)}
        style={styles.button}
        testID="visit-website-button"
      />
    </ScrollView>
  )
}

const useStyles = makeStyles(() => ({
  content: { paddingHorizontal: layout.SCREEN_MARGIN, paddingTop: vs(8) },
  heading: { marginTop: vs(32), marginBottom: vs(8) },
  button: { marginTop: vs(32), marginBottom: vs(36) },
}))
