/*
 * Dresses the reader screen's header and ties the audio to the screen's removal. One effect
 * listens for that removal; the other hands the header its colours and a leave button, again
 * whenever the theme or the kind of reader changes. The button just goes back, so the pause comes
 * from the listener.
 */
import { useNavigation } from '@react-navigation/native'
import { useEffect, useLayoutEffect } from 'react'

import { useSetHeader } from '@/components/header/headerOptions'
import { IconButton } from '@/components/controls/IconButton'
import { audioPlayer } from '@/features/player/audioPlayer'
import { getPlayingPlanId } from '@/features/plans/planSelectors'
import { useReaderTheme } from '@/features/reader/readerThemes'
import { translateText } from '@/i18n/translate'
import { useAppStore } from '@/store/shared/storeHooks'
import { makeStyles } from '@/theme/makeStyles'
import { s } from '@/theme/scale'

/** Leaving a plan's reader pauses the audio. A playlist keeps playing. */
export function useReaderHeader(isPlan: boolean) {
  const styles = useStyles()
  const theme = useReaderTheme()
  const navigation = useNavigation()
  const setHeader = useSetHeader()
  const { getState } = useAppStore()

  // addListener returns its own unsubscribe function, which the effect passes on as its cleanup.
  useEffect(
    () =>
      // Runs however the reader closes. If a pressed verse or a link closed it, the player has left
      // the plan already.
      navigation.addListener('beforeRemove', () => {
        if (getPlayingPlanId(getState())) audioPlayer.pause()
      }),
    [navigation, getState],
  )

  useLayoutEffect(() => {
    function leave() {
      // A second press while the screen is closing would otherwise go back once more, from the
      // screen below.
      if (navigation.isFocused()) navigation.goBack()
    }
    const button = () => (
      <IconButton
        testID="reader-leave"
        name={isPlan ? 'close' : 'chevron-down'}
        aria-label={translateText('collapse')}
        color={theme.headerIcons}
        onPress={leave}
        style={styles.leave}
      />
    )
    // A plan's left side renders nothing on purpose: with headerLeft undefined, the navigator
    // could put its own back button there.
    setHeader({
      headerStyle: { backgroundColor: theme.headerBackground },
      headerLeft: isPlan ? () => null : button,
      headerRight: isPlan ? button : undefined,
    })
  }, [navigation, setHeader, isPlan, styles, theme])
}

const useStyles = makeStyles(() => ({ leave: { marginHorizontal: s(16) } }))
