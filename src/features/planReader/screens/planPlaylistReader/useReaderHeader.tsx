import { useNavigation } from '@react-navigation/native'
import { useEffect, useLayoutEffect } from 'react'

import { useSetHeader } from '@/components/header/headerOptions'
import { IconButton } from '@/components/IconButton'
import { audioPlayer } from '@/features/player/audioPlayer'
import { getPlayingPlanId } from '@/features/plans/planSelectors'
import { useReaderTheme } from '@/features/reader/readerThemes'
import { translateText } from '@/i18n/translate'
import { useAppStore } from '@/store/shared/storeHooks'
import { makeStyles } from '@/theme/makeStyles'
import { s } from '@/theme/scale'

/** A plan's reader closes, and stops its sound; a playlist plays on when its reader collapses. */
export function useReaderHeader(isPlan: boolean) {
  const styles = useStyles()
  const theme = useReaderTheme()
  const navigation = useNavigation()
  const setHeader = useSetHeader()
  const { getState } = useAppStore()

  useEffect(
    () =>
      // However the reader closes. A pressed verse or a link has given the player to its chapter.
      navigation.addListener('beforeRemove', () => {
        if (getPlayingPlanId(getState())) audioPlayer.pause()
      }),
    [navigation, getState],
  )

  useLayoutEffect(() => {
    function leave() {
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
    setHeader({
      headerStyle: { backgroundColor: theme.headerBackground },
      headerLeft: isPlan ? () => null : button,
      headerRight: isPlan ? button : undefined,
    })
  }, [navigation, setHeader, isPlan, styles, theme])
}

const useStyles = makeStyles(() => ({ leave: { marginHorizontal: s(16) } }))
