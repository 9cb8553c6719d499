import { useIsFocused } from '@react-navigation/native'
import { useEffect, useState } from 'react'
import { View } from 'react-native'

import { EmptyList } from '@/components/list/EmptyList'
import { LoadingIndicator } from '@/components/loading/LoadingIndicator'
import { SystemBars } from '@/components/SystemBars'
import type { Plan, PlanDay } from '@/core/records/plan'
import { Routes } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'
import { hasItemAudio } from '@/core/utils/hasItemAudio'
import { changeJXRToESVParagraph } from '@/core/utils/versionCodes'
import { useGetPlanDay } from '@/features/plans/planHooks'
import { MiniPlayer } from '@/features/player/controls/panel/MiniPlayer'
import { getIsBibleMode } from '@/features/player/playerSelectors'
import {
  fillEmptyQueue,
  leaveEmptyQueue,
  onNextPressAction,
  onPreviousPressAction,
} from '@/features/player/playlist/playlistAudioActions'
import { useGetPlaylist } from '@/features/playlists/playlistHooks'
import { PlaylistLoadFailure } from '@/features/playlists/PlaylistLoadFailure'
import { useReaderTheme } from '@/features/reader/readerThemes'
import { translateText } from '@/i18n/translate'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { updateAppSettingsAction } from '@/store/shared/settingsActions'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'
import { makeStyles } from '@/theme/makeStyles'

import { OfflineBar } from './OfflineBar'
import { PlanPlaylistReaderContent } from './PlanPlaylistReaderContent'
import { useReaderHeader } from './useReaderHeader'

/** The heading is cut off after six lines. With a name of this length, the day still shows. */
const MAX_NAME_LENGTH = 120

function getDayTitle({ name, days }: Plan, day: PlanDay) {
  const letters = [...name]
  const isLong = letters.length > MAX_NAME_LENGTH
  const shown = isLong ? `${letters.slice(0, MAX_NAME_LENGTH).join('').trimEnd()}…` : name
  return `${shown} - ${translateText('dayNumber', { number: days.indexOf(day) + 1 })}`
}

/** The passages of the playlist or plan day that is in the player. */
export function PlanPlaylistReader({ navigation, route }: ScreenProps<'PLAN_PLAYLIST_READER'>) {
  const styles = useStyles()
  const theme = useReaderTheme()
  const dispatch = useAppDispatch()
  const planId = useAppSelector(({ plans }) => plans.currentPlanId ?? undefined)
  const dayId = useAppSelector(({ plans }) => plans.currentPlanPlaylistId ?? undefined)
  const playlistId = useAppSelector(({ playlists }) => playlists.currentPlaylistId ?? undefined)
  const hasQueue = useAppSelector(({ player }) => player.queue.length > 0)
  const { isConnected } = useHasConnection()
  const { plan, day } = useGetPlanDay(planId, dayId)
  const source = useGetPlaylist(playlistId, { onlyIfIncomplete: true })
  const playlist = day?.playlist ?? source.playlist
  const isPlan = planId !== undefined
  const openedItemId = route.params?.itemId
  useReaderHeader(isPlan)

  // Closes the reader once the player has left the playlist or plan. That happens when a pressed
  // verse opens its chapter, or when the plan was stopped from a menu while the reader was opening.
  const isFocused = useIsFocused()
  const isLeftBehind = useAppSelector(getIsBibleMode)
  useEffect(() => {
    if (isFocused && isLeftBehind) navigation.goBack()
  }, [navigation, isFocused, isLeftBehind])

  // If the passages had no audio, the player returns to the chapter that it had before.
  useEffect(
    () => () => {
      // Another reader may have been opened while this one was still sliding away.
      const { routes } = navigation.getState()
      const isReading = routes.some(({ name }) => name === Routes.PLAN_PLAYLIST_READER)
      if (!isReading) dispatch(leaveEmptyQueue())
    },
    [navigation, dispatch],
  )

  const isSilent = !hasQueue && Boolean(playlist?.items.some(hasItemAudio))
  useEffect(() => {
    if (isSilent && isConnected) dispatch(fillEmptyQueue(openedItemId))
  }, [dispatch, isSilent, isConnected, openedItemId])

  // The passages render once the screen has begun to slide in.
  const [isFirstFrame, setIsFirstFrame] = useState(true)
  useEffect(() => {
    const frame = requestAnimationFrame(() => setIsFirstFrame(false))
    return () => cancelAnimationFrame(frame)
  }, [])

  function renderContent() {
    if (isFirstFrame) return null
    if (playlist) {
      return (
        <PlanPlaylistReaderContent
          key={playlist.id}
          title={plan && day ? getDayTitle(plan, day) : changeJXRToESVParagraph(playlist.name)}
          items={playlist.items}
          isLoading={(day ?? playlist).state.loading || Boolean(plan?.state.loading)}
          openedItemId={openedItemId}
        />
      )
    }
    if (source.hasFailed) return <PlaylistLoadFailure refusal={source.refusal} />
    if (playlistId) return <LoadingIndicator />
    return <EmptyList hasImage={false} title={translateText('noContentAvailable')} />
  }

  return (
    <View style={[styles.screen, { backgroundColor: theme.background }]} testID="playlist-reader">
      {isFocused && <SystemBars style={theme.systemBars} />}
      {renderContent()}
      {isSilent && !isConnected && <OfflineBar />}
      <MiniPlayer
        currentTheme={theme}
        hideMiniPlayer={!hasQueue}
        onSettingsPress={() =>
          navigation.navigate(Routes.CHAPTER_SETTINGS, {
            hideBibleAudioOptions: true,
            hasStreamingAudio: true,
          })
        }
        disableVerseNavigation={() =>
          dispatch(updateAppSettingsAction({ allowVerseNavigation: false }))
        }
        onPreviousPress={() => dispatch(onPreviousPressAction())}
        onNextPress={() => dispatch(onNextPressAction())}
      />
    </View>
  )
}

const useStyles = makeStyles(() => ({
  screen: { flex: 1, overflow: 'hidden' },
}))
