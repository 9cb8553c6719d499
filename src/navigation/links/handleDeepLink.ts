import { action } from '@/core/actions'
import { type AnalyticsAttributes, events, fireEvent } from '@/core/analytics'
import { AudioSourceTypes } from '@/core/appTypes'
import {
  enterApp,
  navigateOrReturn,
  navigationRef,
  openTab,
  whenAppShows,
} from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import type { AppDispatch } from '@/core/thunkUtils'
import { loadCode } from '@/core/utils/loadCode'
import { setDetailBible, tryDetailBible } from '@/features/bible/locationActions'
import { enterByLink } from '@/features/session/logoutActions'
import type { LinkDelivery } from '@/platform/links/types'
import { afterEditing } from '@/store/shared/hooks/useLeaveGuard'
import { updateAppSettingsAction } from '@/store/shared/settingsActions'

import { checkPlace, type Verdict } from './checkPlace'
import type { LinkTarget } from './readLinkTarget'

function fireFirstRunEvent(launchedCounter: number, attributes?: AnalyticsAttributes) {
  if (launchedCounter === 0) fireEvent(events.FIRST_RUN, attributes)
}

function open({ routeName, params }: LinkTarget) {
  switch (routeName) {
    case Routes.CHAPTER_DETAIL:
      // If the reader is open already, it only moves to the link's place.
      if (navigationRef.getCurrentRoute()?.name !== routeName) openTab(Routes.TABS_BIBLE)
      return navigateOrReturn(routeName, params)
    case Routes.VIDEO_SCREEN:
      openTab(Routes.TABS_DISCOVER)
      return navigateOrReturn(routeName, params)
    case Routes.DISCOVER_PLAN_DETAILS:
      return openTab(Routes.TABS_DISCOVER, routeName, params)
    case Routes.DISCOVER_PLAYLIST_DETAILS:
      return openTab(Routes.TABS_DISCOVER, routeName, params)
    case Routes.DISCOVER_LANGUAGE_DETAIL:
      return openTab(Routes.TABS_DISCOVER, routeName, params)
    case Routes.DISCOVER_FILM_DETAIL:
      return openTab(Routes.TABS_DISCOVER, routeName, params)
  }
}

function follow(target: LinkTarget, verdict: Verdict, dispatch: AppDispatch) {
  if (target.routeName === Routes.CHAPTER_DETAIL) {
    const { bibleId, bookId, chapter, verse } = target.params
    const moveReader = verdict === 'known' ? setDetailBible : tryDetailBible
    dispatch(moveReader({ bibleId, bookId, chapter, verse }))
    dispatch(action('PLAYER_SET_MODE', { mode: AudioSourceTypes.BIBLE }))
    if (verse) dispatch(updateAppSettingsAction({ allowVerseNavigation: true }))
  }
  whenAppShows(() => open(target))
}

function handleRouting(target: LinkTarget, verdict: Verdict, dispatch: AppDispatch) {
  if (!dispatch(enterByLink())) return whenAppShows(() => follow(target, verdict, dispatch))
  follow(target, verdict, dispatch)
  enterApp()
}

async function openLink(
  target: LinkTarget,
  payload: Record<string, unknown>,
  dispatch: AppDispatch,
  launchedCounter: number,
) {
  const isChapter = target.routeName === Routes.CHAPTER_DETAIL
  const verdict = isChapter ? await dispatch(checkPlace(target.params)) : 'known'
  if (verdict === 'unknown') return

  afterEditing(() => {
    handleRouting(target, verdict, dispatch)
    dispatch(updateAppSettingsAction({ areTabsShown: false, showTutorial: false }))
  })
  fireFirstRunEvent(launchedCounter, {
    deeplink: JSON.stringify(payload['~referring_link']),
    launchParams: {
      type: payload.type,
      source: payload.source,
      id: payload['~id'],
      feature: payload['~feature'],
    },
    strNavAction: target,
  })
}

/** Opens the screen that a link was shared from, from wherever the user is. */
export function handleDeepLink(
  { error, params: payload = {} }: LinkDelivery,
  dispatch: AppDispatch,
  launchedCounter: number,
) {
  if (!payload.type || !payload.params) return fireFirstRunEvent(launchedCounter)
  if (error) return
  loadCode(
    () => import('./readLinkTarget'),
    ({ readLinkTarget }) => {
      const target = readLinkTarget(payload)
      if (target) void openLink(target, payload, dispatch, launchedCounter)
    },
  )
}
