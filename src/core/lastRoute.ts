import { storage } from '@/platform/storage/storage'

import { inTurn } from './utils/inTurn'
import { isRecord } from './utils/isRecord'

const LAST_ROUTE_KEY = 'lastRoute'

/**
 * The last route shown, in this or an earlier launch, with the few parameters that are stored for
 * it.
 */
export interface LastRoute {
  current: string
  params: Record<string, unknown>
}

export async function getLastRoute(): Promise<LastRoute | undefined> {
  try {
    const stored: unknown = JSON.parse((await storage.getItem(LAST_ROUTE_KEY)) ?? 'null')
    if (!isRecord(stored) || typeof stored.current !== 'string') return undefined
    return { current: stored.current, params: isRecord(stored.params) ? stored.params : {} }
  } catch {
    // An unreadable record counts as none.
    return undefined
  }
}

/** Stores the route, unless one of that name is stored already. Never fails. */
export const updateLastRoute = (route: LastRoute) =>
  // With a quick step forward and back, both updates would otherwise compare with the same stored route.
  inTurn(LAST_ROUTE_KEY, async () => {
    if ((await getLastRoute())?.current === route.current) return
    await storage.setItem(LAST_ROUTE_KEY, JSON.stringify(route))
  }).catch(() => {
    // The next start then reopens the screen that was stored before.
  })

/** Never fails. */
export const forgetLastRoute = () =>
  inTurn(LAST_ROUTE_KEY, () => storage.removeItem(LAST_ROUTE_KEY)).catch(() => {
    // The error screen calls this before it restarts the app, which must go on in any case.
  })
