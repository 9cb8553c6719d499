import { analytics } from '@/platform/analytics/analytics'
import { device } from '@/platform/device/device'
import { deviceLocale } from '@/platform/locale/locale'

import { getPublicIpAddress } from './publicIp'

export const events = {
  PAGE_VIEW: 'pageView',
  BUTTON_TAP: 'buttonTap',
  SHARE: 'share',
  LANGUAGE_CHANGED: 'interfaceLanguageChanged',
  BIBLE_CHANGED: 'myBibleChange',
  OPEN_TEXT: 'openText',
  AUDIO_STOP: 'audioStop',
  VIDEO_START: 'videoStart',
  VIDEO_STOP: 'videoStop',
  FIRST_RUN: 'firstRun',
  PLAN_COMPLETION: 'planCompletion',
  UNHANDLED_ERROR_LOG: 'unhandledErrorLog',
} as const

type AnalyticsEvent = (typeof events)[keyof typeof events]
export type AnalyticsAttributes = Record<string, unknown>

// Callers pass whole rows, route parameters and caught errors, which may contain these.
const SECRET_FIELD = /token|password|^key$/i
const SERVICE_URL = /https?:\/\/[^\s"]*[?&](api_token|key|asset_id)=[^\s"\\]*/g

const withoutSecrets = (field: string, value: unknown) =>
  SECRET_FIELD.test(field) ? undefined : value

function toText(value: unknown) {
  const isText = typeof value === 'string' || value instanceof Error
  const text = isText ? String(value) : JSON.stringify(value, withoutSecrets)
  return text.replace(SERVICE_URL, '[address]')
}

async function send(name: AnalyticsEvent, attributes: AnalyticsAttributes) {
  const texts = Object.entries(attributes)
    .filter(
      ([field, value]) => withoutSecrets(field, value) !== undefined && typeof value !== 'function',
    )
    .map(([field, value]) => [field, toText(value)] as const)

  await analytics.trackEvent(name, {
    country: deviceLocale.country() ?? '',
    deviceId: await device.getUniqueId(),
    ipAddress: await getPublicIpAddress(),
    ...Object.fromEntries(texts),
  })
}

/** Sends an event in the background. */
export function fireEvent(name: AnalyticsEvent, attributes: AnalyticsAttributes = {}) {
  if (!analytics.isEnabled()) return
  send(name, attributes).catch(() => {
    // Reporting must never disturb the app; the event is dropped.
  })
}

export const fireButtonTap = (name: string, attributes?: AnalyticsAttributes | null) =>
  fireEvent(events.BUTTON_TAP, { name, ...attributes })

export const firePageView = (screen: string, parameters?: AnalyticsAttributes) =>
  fireEvent(events.PAGE_VIEW, { screen, ...parameters })
