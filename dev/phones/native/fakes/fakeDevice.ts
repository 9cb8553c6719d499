import type { Bridge } from '../bridge'

/** What the user, or the app for its next start, has set. */
export const settingsOf = (bridge: Bridge) =>
  bridge.keep('device', { languageTag: 'en-US', isRTL: false })

/** The status bar as the app wants it. */
export const statusBarOf = (bridge: Bridge) =>
  bridge.keep('statusBar', { style: 'default', isHidden: false })

/** What the phone tells about itself and about the installed app. */
export function fakeDevice(bridge: Bridge) {
  const { width, height, insets } = bridge.camera.screen
  const size = { width, height, scale: 3, fontScale: 1, densityDpi: 480 }
  const settings = settingsOf(bridge)
  const statusBar = statusBarOf(bridge)
  const constants = {
    AppState: { initialAppState: 'active' },
    DeviceInfo: { Dimensions: { window: size, screen: size }, isEdgeToEdge: true },
    PlatformConstants: {
      reactNativeVersion: { major: 0, minor: 88, patch: 2 },
      Version: 35,
      osVersion: '26.0',
    },
    RNCSafeAreaContext: { initialWindowMetrics: { frame: { x: 0, y: 0, width, height }, insets } },
    SourceCode: { scriptURL: 'assets://index.bundle' },
  }
  for (const [name, values] of Object.entries(constants)) {
    bridge.addTurboModule(name, { getConstants: () => values })
  }
  bridge.addTurboModule('StatusBarManager', {
    getConstants: () => ({ HEIGHT: insets.top }),
    setStyle: (style: string) => void (statusBar.style = style),
    setHidden: (isHidden: boolean) => void (statusBar.isHidden = isHidden),
  })
  // A forced direction holds from the next start.
  const direction = { isRTL: settings.isRTL, doLeftAndRightSwapInRTL: true }
  bridge.addTurboModule('I18nManager', {
    getConstants: () => direction,
    forceRTL: (isRTL: boolean) => void (settings.isRTL = isRTL),
  })
  bridge.addTurboModule('Appearance', { getColorScheme: () => 'dark' })

  bridge.addExpoModule('ExpoLocalization', {
    getLocales: () => {
      const [languageCode, regionCode] = settings.languageTag.split('-')
      return [{ languageTag: settings.languageTag, languageCode, regionCode }]
    },
  })
  bridge.addExpoModule('ExponentConstants', {
    manifest: JSON.stringify({ name: 'Tavora', scheme: 'tavora' }),
    executionEnvironment: 'bare',
    getWebViewUserAgentAsync: async () => 'Phone',
  })
  bridge.addExpoModule('ExpoApplication', {
    applicationName: 'Tavora',
    nativeApplicationVersion: '1.0.0',
    androidId: 'android-id',
    getIosIdForVendorAsync: async () => 'vendor-id',
  })
  bridge.addExpoModule('ExpoDevice', { platformApiLevel: bridge.os === 'android' ? 35 : null })
  bridge.addExpoModule('ExpoFontLoader', {
    getLoadedFonts: () => [],
    loadAsync: async (family: string, uri: string) => bridge.camera.addFont(family, uri),
  })
  bridge.addExpoModule('ExpoAsset', { downloadAsync: async (url: string) => url })

  /** As app.json says. */
  const newBar = { style: 'light', hidden: false }
  const navigationBar = { ...newBar }
  bridge.addExpoModule('ExpoNavigationBar', {
    setStyle: async (style: string) => void (navigationBar.style = style),
    setHidden: async (hidden: boolean) => void (navigationBar.hidden = hidden),
  })

  const resetNavigationBar = () => void Object.assign(navigationBar, newBar)
  return { settings, navigationBar, resetNavigationBar }
}
