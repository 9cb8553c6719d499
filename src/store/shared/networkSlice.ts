import { createReducer, processReducers } from '@/core/reducerUtils'
import type { NetworkReport } from '@/platform/network/types'

export interface NetworkState {
  /** False while another browser tab saves the state and runs the queues. */
  isActiveTab: boolean
  /**
   * Another tab has borrowed the role for a moment, to save its changes. `isActiveTab` stays true, so downloads go on,
   * but no queued call is sent.
   */
  isActiveTabLent: boolean
  isConnected: boolean
  isInternetReachable: boolean
  /** Null until the first report. */
  type: string | null
  details: NonNullable<NetworkReport['details']>
  /** Until this time the slow-connection notice is not shown again. */
  connectionWarningTimestamp: number
}

declare module '@/core/actions' {
  interface ActionPayloads {
    SET_ACTIVE_TAB: { isActiveTab: boolean; isLent: boolean }
    SET_NETWORK_STATE: NetworkReport
    SET_CONNECTION_WARNING_TIME: number
  }
}

export const initialState: NetworkState = {
  isActiveTab: true,
  isActiveTabLent: false,
  isConnected: true,
  isInternetReachable: true,
  type: null,
  details: {},
  connectionWarningTimestamp: 0,
}

export const networkReducer = processReducers(initialState, [
  createReducer<NetworkState>({
    SET_ACTIVE_TAB(network, { isActiveTab, isLent }) {
      network.isActiveTab = isActiveTab
      network.isActiveTabLent = isLent
    },
    SET_NETWORK_STATE(network, report) {
      network.isConnected = report.isConnected
      network.isInternetReachable = report.isInternetReachable ?? true
      network.type = report.type ?? 'cellular'
      network.details = report.details ?? {}
    },
    SET_CONNECTION_WARNING_TIME(network, time) {
      network.connectionWarningTimestamp = time
    },
  }),
])
