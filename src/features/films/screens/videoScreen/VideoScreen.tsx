import { useFocusEffect, useIsFocused } from '@react-navigation/native'
import { useEffect, useState } from 'react'

import { BottomMenu } from '@/components/overlays/BottomMenu'
import { SystemBars } from '@/components/SystemBars'
import type { FilmClip } from '@/core/records/film'
import type { ScreenProps } from '@/core/screenProps'
import { audioPlayer } from '@/features/player/audioPlayer'
import { shareVideo } from '@/features/sharing/shareVideo'
import { translateText } from '@/i18n/translate'
import { FullWindow } from '@/platform/fullWindow/FullWindow'
import { useKeepAwake } from '@/platform/keepAwake/useKeepAwake'
import { lockOrientation } from '@/platform/orientation/orientation'
import { useToggleValueWithDelay } from '@/store/shared/hooks/useToggleValueWithDelay'

import { getFilmUrl } from './getFilmUrl'
import { VideoPlayer } from './VideoPlayer'

function turnToLandscape() {
  lockOrientation('landscape')
  return () => lockOrientation('portrait')
}

/** Plays a clip full screen, and steps through the list that it came from. */
export function VideoScreen({ navigation, route }: ScreenProps<'VIDEO_SCREEN'>) {
  const { film: opened, clips = [] } = route.params
  // A link may open another film on this screen. The steps taken before then no longer count.
  const [step, setStep] = useState<{ from: FilmClip; to: FilmClip }>()
  const film = step?.from === opened ? step.to : opened
  const [isOptionsVisible, setIsOptionsVisible] = useState(false)
  const closeOptionsThen = useToggleValueWithDelay(setIsOptionsVisible)
  const isFocused = useIsFocused()

  useKeepAwake(isFocused)
  useFocusEffect(turnToLandscape)
  useEffect(() => audioPlayer.stepAside(), [opened])
  // A reader that a link has closed sets portrait just after this screen has mounted.
  useEffect(
    () =>
      navigation.addListener('transitionEnd', () => {
        if (navigation.isFocused()) lockOrientation('landscape')
      }),
    [navigation],
  )

  // -1 for a film that is not in the list, such as the whole JESUS film: "next" is the first clip.
  const index = clips.findIndex((clip) => getFilmUrl(clip) === getFilmUrl(film))
  const stepTo = (to: FilmClip | undefined) => to && (() => setStep({ from: opened, to }))

  return (
    <>
      {isFocused && <SystemBars style="light" hidden />}
      <FullWindow isShown={isFocused}>
        <VideoPlayer
          film={film}
          // Only the film's own screen passes its clips.
          isFromLink={!route.params.clips}
          isLeaving={!isFocused}
          onPreviousPress={stepTo(clips[index - 1])}
          onNextPress={stepTo(clips[index + 1])}
          onOptionsPress={() => setIsOptionsVisible(true)}
          onClose={() => navigation.isFocused() && navigation.goBack()}
        />
      </FullWindow>
      <BottomMenu
        visible={isOptionsVisible}
        onClose={() => setIsOptionsVisible(false)}
        actions={[
          {
            icon: 'share',
            title: translateText('shareClip'),
            onPress: () =>
              closeOptionsThen(() => void shareVideo({ video: film, title: film.title })),
          },
        ]}
        testID="video-player-options-menu"
      />
    </>
  )
}
