import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'

import { Button } from '@/components/Button'
import { LoadingIndicator } from '@/components/LoadingIndicator'
import { Text } from '@/components/Text'
import { action } from '@/core/actions'
import { enterApp } from '@/core/navigationRef'
import { setLanguage } from '@/features/account/languageActions'
import { translateText } from '@/i18n/translate'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

/** The least of a landing screen: it sets the language and goes on as a guest. */
export function Landing() {
  const dispatch = useAppDispatch()
  const isKnown = useAppSelector(({ session: { user } }) => !!user.id || !!user.isUnregistered)
  // The texts follow the interface language.
  useAppSelector((state) => state.settings.displayLanguageLocale)

  useEffect(() => void dispatch(setLanguage()), [dispatch])
  useEffect(() => {
    if (isKnown) enterApp()
  }, [isKnown])

  if (isKnown) return <LoadingIndicator />
  return (
    <View style={styles.screen} testID="landing-screen">
      <Text variant="headingFour" role="heading" style={styles.title}>
        {translateText('welcome')}
      </Text>
      <Button
        text={translateText('createAccountLater')}
        testID="create-account-later"
        onPress={() => dispatch(action('USER_UNREGISTERED'))}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'center', gap: 16, padding: 24 },
  title: { textAlign: 'center' },
})
