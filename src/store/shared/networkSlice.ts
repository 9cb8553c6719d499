import { createReducer, processReducers } from '@/core/reducerUtils'
import type { NetworkReport } from '@/platform/network/types'

export interface NetworkState {
  /** False while another browser tab saves the state and runs the queues. */
  isActiveTab: boolean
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
    SET_ACTIVE_TAB: { isActiveTab: boolean }
    SET_NETWORK_STATE: NetworkReport
    SET_CONNECTION_WARNING_TIME: number
  }
}

export const initialState: NetworkState = {
  isActiveTab: true,
  isConnected: true,
  isInternetReachable: true,
  type: null,
  details: {},
  connectionWarningTimestamp: 0,
}

export const networkReducer = processReducers(initialState, [
  createReducer<NetworkState>({
    SET_ACTIVE_TAB(network, { isActiveTab }) {
      network.isActiveTab = isActiveTab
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
