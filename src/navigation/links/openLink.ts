import {
  enterApp,
  navigateOrReturn,
  navigationRef,
  openTab,
  whenAppShows,
} from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import type { AppThunk } from '@/core/thunkUtils'
import { enterByLink } from '@/features/session/logoutActions'
import { afterEditing } from '@/store/shared/hooks/useLeaveGuard'
import { updateAppSettingsAction } from '@/store/shared/settingsActions'

import { moveToLinkedPlace } from './moveToLinkedPlace'
import { type LinkTarget, readLinkTarget } from './readLinkTarget'

function openScreen(target: LinkTarget) {
  switch (target[0]) {
    case Routes.CHAPTER_DETAIL:
      // If the reader is open already, it only moves to the link's place.
      if (navigationRef.getCurrentRoute()?.name !== target[0]) openTab(Routes.TABS_BIBLE)
      return navigateOrReturn(...target)
    case Routes.VIDEO_SCREEN:
      openTab(Routes.TABS_DISCOVER)
      return navigateOrReturn(...target)
    default:
      return openTab(Routes.TABS_DISCOVER, ...target)
  }
}

const follow =
  (target: LinkTarget): AppThunk =>
  (dispatch) => {
    if (target[0] === Routes.CHAPTER_DETAIL) void dispatch(moveToLinkedPlace(target[1]))
    whenAppShows(() => openScreen(target))
  }

/** Returns what it opens; undefined if the link is invalid. */
export const openLink =
  (payload: Record<string, unknown>): AppThunk<LinkTarget | undefined> =>
  (dispatch) => {
    const target = readLinkTarget(payload)
    if (!target) return undefined

    afterEditing(() => {
      if (dispatch(enterByLink())) {
        dispatch(follow(target))
        enterApp()
      } else whenAppShows(() => dispatch(follow(target)))
      dispatch(updateAppSettingsAction({ areTabsShown: false, showTutorial: false }))
    })
    return target
  }
