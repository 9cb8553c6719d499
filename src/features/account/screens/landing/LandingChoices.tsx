/*
 * Lays out the landing screen, with a heading, a Pager and three buttons that scroll over a fixed
 * background. It keeps no state of its own: presses go straight to the handlers in its props, and
 * the screen's focus drives both the film and the system bars. The content is at least as tall as
 * the scroll view and the Pager takes the spare height, which pushes the buttons to the bottom.
 */
import { useIsFocused } from '@react-navigation/native'
import { Image, ScrollView, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { Button } from '@/components/controls/Button'
import { SystemBars } from '@/components/SystemBars'
import { Text } from '@/components/Text'
import { ButtonTypes } from '@/core/appTypes'
import { translateText } from '@/i18n/translate'
import { device } from '@/platform/device/device'
import landing from '@/resources/images/landing.png'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { darkTheme as colors } from '@/theme/palettes'
import { ms, vs } from '@/theme/scale'

import { LandingBackground } from './LandingBackground'
import { Pager } from './Pager'

/**
 * InitialView spreads the result of useInitialView into these props, so the names must match the
 * ones returned there.
 */
interface Props {
  onSignUpPressed: () => void
  onLogInPressed: () => void
  /**
   * The handler from useInitialView asks first if unsent changes are still queued.
   */
  onCreateAccountLaterPressed: () => void
}

/** Rendered over a dark video, so it keeps the dark theme's colours in light mode too. */
export function LandingChoices(props: Props) {
  const styles = useStyles()
  // The insets pad the scrolled content and not the screen, so the film reaches behind the system
  // bars while texts and buttons keep clear of them.
  const { top, bottom } = useSafeAreaInsets()
  // The screen can stay mounted beneath another one, such as the sign-in screen opened from here.
  // The film then stops playing, and the light bar style is withdrawn.
  const isFocused = useIsFocused()

  return (
    <View style={styles.screen} testID="initialViewContainer">
      {isFocused && <SystemBars style="light" />}
      <LandingBackground isPlaying={isFocused} />
      <ScrollView
        bounces={false}
        contentContainerStyle={[styles.content, { paddingTop: top, paddingBottom: bottom }]}
      >
        <View style={styles.heading}>
          <Image source={landing} style={styles.mark} aria-hidden />
          <Text variant="headingFour" role="heading" style={styles.name}>
            Tavora
          </Text>
          <Text variant="caption" style={styles.version}>{`v${device.appVersion}`}</Text>
        </View>
        <Pager
          pages={[
            { title: 'findHelpFindTruth', subtitle: 'discoverWhyJesusCame' },
            { title: 'myBible', subtitle: 'engageWithTheBibleOf' },
            { title: 'myLibrary', subtitle: 'collectYourFavoriteContentIn' },
          ]}
        />
        <View style={styles.buttons}>
          <Button
            forceDark
            text={translateText('signUp')}
            testID="signUpButton"
            analyticsName="signUp"
            onPress={props.onSignUpPressed}
            style={styles.button}
          />
          <Button
            forceDark
            type={ButtonTypes.GHOST_LIGHT}
            text={translateText('logIn')}
            testID="loginButton"
            analyticsName="logIn"
            onPress={props.onLogInPressed}
            style={styles.button}
          />
        </View>
        <Button
          forceDark
          type={ButtonTypes.FLAT_LIGHT}
          text={translateText('createAccountLater')}
          testID="createAccountLaterButton"
          analyticsName="createAccountLater"
          onPress={props.onCreateAccountLaterPressed}
          style={styles.later}
        />
      </ScrollView>
    </View>
  )
}

/**
 * In the row of two, flex 1 gives each button half of what the margins and the gap leave, however
 * long its label is.
 */
const useStyles = makeStyles(() => ({
  screen: { flex: 1, backgroundColor: colors.page },
  content: { flexGrow: 1 },
  heading: { alignItems: 'center', paddingTop: '10%', paddingBottom: vs(12) },
  mark: { width: vs(96), height: vs(96) },
  name: { color: colors.text, letterSpacing: 1 },
  version: { color: colors.secondaryText },
  buttons: { flexDirection: 'row', gap: ms(12), paddingHorizontal: layout.SCREEN_MARGIN },
  button: { flex: 1, marginTop: vs(4), marginBottom: vs(8), paddingHorizontal: ms(8) },
  later: { alignSelf: 'center', width: '80%', marginTop: 0 },
}))
