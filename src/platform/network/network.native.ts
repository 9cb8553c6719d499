import NetInfo, { NetInfoStateType, type NetInfoState } from '@react-native-community/netinfo'

import { config } from '@/config'

import type { Network, NetworkReport } from './types'

// Where the system cannot tell whether the internet is reachable, our own service is probed rather
// than a third party's. Any response proves that it is.
NetInfo.configure({ reachabilityUrl: config.appServiceUrl, reachabilityTest: async () => true })

const toReport = (state: NetInfoState): NetworkReport => ({
  isConnected: state.isConnected ?? true,
  isInternetReachable: state.isInternetReachable,
  type: state.type,
  details: state.type === NetInfoStateType.cellular ? state.details : {},
})

export const network: Network = {
  fetch: async () => toReport(await NetInfo.fetch()),
  subscribe: (listener) => NetInfo.addEventListener((state) => listener(toReport(state))),
}
