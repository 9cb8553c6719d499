import { isRecord } from '@/core/utils/isRecord'

/** The flags of a `state` record that mark work in progress, which does not survive a restart. */
const BUSY_FLAGS = new Set([
  'addingDay',
  'addingTracks',
  'authorizing',
  'deleting',
  'following',
  'forgotPassword',
  'loading',
  'loadingMore',
  'refreshing',
  'registering',
  'resetting',
  'resettingPassword',
  'saving',
  'starting',
  'stopping',
  'updating',
])

/** Much faster for a large record than walking it, and than a single pattern with all flags. */
export const mayHoldBusyFlags = (json: string) =>
  /"retryTime":(?!0)/.test(json) || [...BUSY_FLAGS].some((flag) => json.includes(`"${flag}":true`))

/** Clears the flags at any depth, but only in `state` records: elsewhere the names can be data. */
export function clearBusyFlags(value: unknown, isState = false) {
  if (Array.isArray(value)) {
    for (const item of value) clearBusyFlags(item)
  } else if (isRecord(value)) {
    // Closing the app aborts its requests; the next launch must not wait for their retry time.
    if (isState && value.retryTime) Object.assign(value, { error: false, retryTime: 0 })
    for (const key in value) {
      if (isState && BUSY_FLAGS.has(key)) value[key] = false
      else clearBusyFlags(value[key], key === 'state')
    }
  }
}
