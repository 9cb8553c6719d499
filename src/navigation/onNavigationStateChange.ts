import type { Route } from '@react-navigation/core'

import { firePageView } from '@/core/analytics'
import { routesWithLowMiniPlayer, routesWithMiniPlayer } from '@/core/constants'
import { updateLastRoute } from '@/core/lastRoute'
import { Routes } from '@/core/routes'
import { whenIdle } from '@/core/utils/whenIdle'
import { updateAppSettingsAction } from '@/store/shared/settingsActions'
import type { AppStore } from '@/store/shared/storeHooks'

import { getRouteParameters } from './getRouteParameters'

/** A navigator is the current route until its first screen renders. */
const NAVIGATOR = /^(SWITCH_|TABS_|TABBED_APP$|SELECT_BIBLE$|TRANSLATE$)/

let previous: Route<string> | undefined

/** Reports and saves the current route, and tells the mini player whether and where to show. */
export function onNavigationStateChange(route: Route<string> | undefined, store: AppStore) {
  if (!route || NAVIGATOR.test(route.name)) return
  const { name } = route
  const hasChanged = route.key !== previous?.key || route.params !== previous.params
  previous = route

  if (!hasChanged) return

  const params = getRouteParameters(route)
  // The reader reports its own page views, with the text that it shows.
  if (name !== Routes.CHAPTER_DETAIL) void whenIdle().then(() => firePageView(name, params))
  void updateLastRoute({ current: name, params })

  const canShowMiniPlayer = routesWithMiniPlayer.some((allowed) => allowed === name)
  const areTabsShown = !routesWithLowMiniPlayer.some((low) => low === name)
  const { settings } = store.getState()
  if (canShowMiniPlayer !== settings.canShowMiniPlayer || areTabsShown !== settings.areTabsShown) {
    store.dispatch(updateAppSettingsAction({ canShowMiniPlayer, areTabsShown }))
  }
}
