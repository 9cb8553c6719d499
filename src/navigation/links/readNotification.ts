import * as v from 'valibot'

import { NotificationTypes } from '@/core/appTypes'
import { Routes } from '@/core/routes'

import { planParamsSchema } from './readLinkTarget'

/** A plan's reminder, which an older version may have scheduled, or a pushed message with a link. */
const notificationSchema = v.variant('type', [
  v.object({
    type: v.literal(NotificationTypes.LOCAL),
    route: v.literal(Routes.PLAN_DETAILS),
    params: planParamsSchema,
  }),
  v.object({
    type: v.literal(NotificationTypes.REMOTE),
    additionalData: v.object({ deeplink: v.string() }),
  }),
])

/** The data of a notification that opens something; undefined for any other. */
export function readNotification(data: unknown) {
  const { success, output } = v.safeParse(notificationSchema, data)
  return success ? output : undefined
}
