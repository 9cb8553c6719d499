import type { Bridge } from '../bridge'

/** NetInfo. */
export function fakeNetwork(bridge: Bridge) {
  const state = bridge.keep('network', {
    type: 'wifi',
    isConnected: true,
    isInternetReachable: true,
    details: {},
  })
  bridge.addTurboModule('RNCNetInfo', { getCurrentState: async () => ({ ...state }) })

  return {
    /** Fails the probe of the app service, from which alone iOS learns whether the internet is reachable. */
    failProbe() {
      state.isInternetReachable = false
      bridge.emit('netInfo.networkStatusDidChange', { ...state })
    },
    setConnected(isConnected: boolean) {
      const type = isConnected ? 'wifi' : 'none'
      Object.assign(state, { type, isConnected, isInternetReachable: isConnected })
      bridge.emit('netInfo.networkStatusDidChange', { ...state })
    },
  }
}
