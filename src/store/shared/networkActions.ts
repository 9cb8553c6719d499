import { action } from '@/core/actions'
import { DEFAULT_CACHE_DURATION } from '@/core/loadState'
import type { NetworkReport } from '@/platform/network/types'

export const setNetworkState = (report: NetworkReport) => action('SET_NETWORK_STATE', report)

export const setConnectionWarningTime = (now: number) =>
  action('SET_CONNECTION_WARNING_TIME', now + DEFAULT_CACHE_DURATION)
