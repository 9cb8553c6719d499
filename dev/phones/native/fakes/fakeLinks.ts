import type { Bridge } from '../bridge'

/** `Linking` and the share sheet. Returns what the app has handed to other apps. */
export function fakeLinks(bridge: Bridge) {
  const opened: string[] = []
  const shared: string[] = []
  const { process } = bridge

  bridge.addTurboModule(bridge.os === 'android' ? 'IntentAndroid' : 'LinkingManager', {
    getInitialURL: async () => process.startUrl ?? null,
    canOpenURL: async () => true,
    openURL: async (url: string) => void opened.push(url),
    openSettings: async () => void opened.push('app-settings:'),
  })
  bridge.addExpoModule('ExpoLinking', {
    getLinkingURL: () => process.latestUrl ?? null,
    clearInitialURL: () => void (process.latestUrl = undefined),
  })
  bridge.addTurboModule('ShareModule', {
    async share({ message }: { message: string }) {
      shared.push(message)
      return { action: 'sharedAction' }
    },
  })
  bridge.addTurboModule('ActionSheetManager', {
    showShareActionSheetWithOptions(
      { message }: { message: string },
      _fail: unknown,
      done: (isShared: boolean) => void,
    ) {
      shared.push(message)
      bridge.later(() => done(true))
    },
  })

  return { opened, shared }
}
