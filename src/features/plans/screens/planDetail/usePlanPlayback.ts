import { useNavigation } from '@react-navigation/native'

import { showNoContent } from '@/components/failures/showNoContent'
import { action } from '@/core/actions'
import { PlanPlaylistReaderTypes } from '@/core/appTypes'
import type { Plan, PlanDay } from '@/core/records/plan'
import { Routes } from '@/core/routes'
import type { ScreenNavigation } from '@/core/screenProps'
import { hasItemAudio } from '@/core/utils/hasItemAudio'
import { skipToTrack, startPlaylistItems } from '@/features/player/playlist/playlistAudioActions'
import { canOpenItems } from '@/features/playlists/canOpenItems'
import { useAppSelector, useAppStore } from '@/store/shared/storeHooks'

import { finishReadDay } from '../../completion/completionActions'
import { showCompletedDay } from '../../completion/showCompletedDay'
import { hasItems, isOpenDay } from '../../planProgress'
import { getPlayingDayId } from '../../planSelectors'

/** The item with which Start and Continue begin. In a completed plan it is the first one. */
function findFirstOpenItem({ days }: Plan) {
  const day = days.find(isOpenDay) ?? days.find(hasItems)
  const items = day?.playlist.items ?? []
  const audible = items.filter(hasItemAudio)
  const item = audible.find(({ completed }) => !completed) ?? audible[0] ?? items[0]
  return day && item && { day, itemId: item.id }
}

export function usePlanPlayback(plan: Plan, selectDay: (index: number) => void) {
  const { dispatch, getState } = useAppStore()
  const navigation = useNavigation<ScreenNavigation>()
  const playingDayId = useAppSelector(getPlayingDayId)

  function markPlayed(itemId: string) {
    // Playing an unsaved copy must not make it a started plan.
    if (!plan.draft) dispatch(action('PLAN_TRACK_PLAYED', { planId: plan.id, itemId }))
  }

  function openReader(itemId: string) {
    if (!navigation.isFocused()) return
    const readerMode = PlanPlaylistReaderTypes.PLAN
    navigation.navigate(Routes.PLAN_PLAYLIST_READER, { readerMode, itemId })
  }

  /** A day without audio has no track that ends, so it counts as read when its reader closes. */
  function finishOnReturn(planPlaylistId: string) {
    const unsubscribe = navigation.addListener('focus', () => {
      unsubscribe()
      const completed = dispatch(finishReadDay({ planId: plan.id, planPlaylistId }))
      if (completed) showCompletedDay(completed)
    })
  }

  /** Creates the player's queue again, since the day may have been edited. */
  function startDay(day: PlanDay, itemId: string) {
    if (!canOpenItems(getState(), day.playlist.items)) return showNoContent('connectToANetworkTo')
    markPlayed(itemId)
    selectDay(plan.days.indexOf(day))
    void dispatch(
      startPlaylistItems({
        playlistType: PlanPlaylistReaderTypes.PLAN,
        planId: plan.id,
        planPlaylistId: day.playlistId,
        playlistItem: { id: itemId },
        shouldPlay: true,
        onPlaylistStart() {
          if (navigation.isFocused()) finishOnReturn(day.playlistId)
          openReader(itemId)
        },
      }),
    )
  }

  function continuePlan() {
    const next = findFirstOpenItem(plan)
    if (next) startDay(next.day, next.itemId)
  }

  function skipToItem(itemId: string) {
    markPlayed(itemId)
    void dispatch(skipToTrack({ trackId: itemId, shouldPlay: true }))
    openReader(itemId)
  }

  return { playingDayId, startDay, continuePlan, skipToItem }
}
