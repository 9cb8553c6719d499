import {
  enterApp,
  navigateOrReturn,
  navigationRef,
  openTab,
  whenAppShows,
} from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import type { AppThunk } from '@/core/thunkUtils'
import { setDetailBible, tryDetailBible } from '@/features/bible/locationActions'
import { moveReaderTo } from '@/features/player/navigation/readerNavigation'
import { enterByLink } from '@/features/session/logoutActions'
import { afterEditing } from '@/store/shared/hooks/useLeaveGuard'
import { updateAppSettingsAction } from '@/store/shared/settingsActions'

import { checkPlace, type Verdict } from './checkPlace'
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
  (target: LinkTarget, verdict: Verdict): AppThunk =>
  (dispatch) => {
    if (target[0] === Routes.CHAPTER_DETAIL) {
      dispatch(moveReaderTo(target[1], verdict === 'known' ? setDetailBible : tryDetailBible))
    }
    whenAppShows(() => openScreen(target))
  }

/** Returns what it opens; undefined if the link is invalid or its chapter doesn't exist. */
export const openLink =
  (payload: Record<string, unknown>): AppThunk<Promise<LinkTarget | undefined>> =>
  async (dispatch) => {
    const target = readLinkTarget(payload)
    if (!target) return undefined
    const verdict =
      target[0] === Routes.CHAPTER_DETAIL ? await dispatch(checkPlace(target[1])) : 'known'
    if (verdict === 'unknown') return undefined

    afterEditing(() => {
      if (dispatch(enterByLink())) {
        dispatch(follow(target, verdict))
        enterApp()
      } else whenAppShows(() => dispatch(follow(target, verdict)))
      dispatch(updateAppSettingsAction({ areTabsShown: false, showTutorial: false }))
    })
    return target
  }
