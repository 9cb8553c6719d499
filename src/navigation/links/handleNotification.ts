import { NotificationTypes } from '@/core/appTypes'
import { openTab, whenAppShows } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import { isRecord } from '@/core/utils/isRecord'
import { links } from '@/platform/links/links'
import { afterEditing } from '@/store/shared/hooks/useLeaveGuard'

import { readPlanParams } from './readLinkTarget'

function openPlan(value: unknown) {
  try {
    const params = readPlanParams(value)
    // Readers close, as for a link: the plan's page could not pause what they play.
    const open = () => openTab(Routes.TABS_LIBRARY, Routes.PLAN_DETAILS, params)
    whenAppShows(() => afterEditing(open))
  } catch {
    // A reminder that names no plan has nothing to open.
  }
}

/**
 * Opens the target of a tapped notification. A tap that launches the app waits until the tabs
 * mount.
 */
export function handleNotification(data: unknown) {
  if (!isRecord(data)) return
  const { type, route, params, additionalData } = data

  if (type === NotificationTypes.LOCAL && route === Routes.PLAN_DETAILS) {
    openPlan(params)
  } else if (type === NotificationTypes.REMOTE && isRecord(additionalData)) {
    if (typeof additionalData.deeplink === 'string') links.open(additionalData.deeplink)
  }
}
