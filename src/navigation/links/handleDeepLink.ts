import { type AnalyticsAttributes, events, fireEvent } from '@/core/analytics'
import type { AppDispatch } from '@/core/thunkUtils'
import { loadCode } from '@/core/utils/loadCode'
import type { LinkDelivery } from '@/platform/links/types'

function fireFirstRunEvent(launchedCounter: number, attributes?: AnalyticsAttributes) {
  if (launchedCounter === 0) fireEvent(events.FIRST_RUN, attributes)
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
    () => import('./openLink'),
    ({ openLink }) => {
      const target = dispatch(openLink(payload))
      if (!target) return
      const [routeName, params] = target
      fireFirstRunEvent(launchedCounter, {
        deeplink: JSON.stringify(payload['~referring_link']),
        launchParams: {
          type: payload.type,
          source: payload.source,
          id: payload['~id'],
          feature: payload['~feature'],
        },
        strNavAction: { routeName, params },
      })
    },
  )
}
