import type { Bridge } from '../bridge'
import { SCREEN } from '../viewTree'

/** What the phone tells about itself and about the installed app. */
export function fakeDevice(bridge: Bridge) {
  const size = { ...SCREEN, scale: 3, fontScale: 1, densityDpi: 480 }
  const insets = { top: 24, bottom: 24, left: 0, right: 0 }
  const settings = bridge.keep('device', { languageTag: 'en-US', isRTL: false })
  const constants = {
    AppState: { initialAppState: 'active' },
    DeviceInfo: { Dimensions: { window: size, screen: size }, isEdgeToEdge: true },
    PlatformConstants: {
      reactNativeVersion: { major: 0, minor: 86, patch: 3 },
      Version: 35,
      osVersion: '26.0',
    },
    RNCSafeAreaContext: { initialWindowMetrics: { frame: { x: 0, y: 0, ...SCREEN }, insets } },
    SourceCode: { scriptURL: 'assets://index.bundle' },
    StatusBarManager: { HEIGHT: insets.top },
  }
  for (const [name, values] of Object.entries(constants)) {
    bridge.addTurboModule(name, { getConstants: () => values })
  }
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
  bridge.addExpoModule('ExpoFontLoader', { getLoadedFonts: () => [] })
  bridge.addExpoModule('ExpoAsset', { downloadAsync: async () => 'file:///cache/asset' })

  const navigationBar = { style: 'light', hidden: false }
  bridge.addExpoModule('ExpoNavigationBar', {
    setStyle: async (style: string) => void (navigationBar.style = style),
    setHidden: async (hidden: boolean) => void (navigationBar.hidden = hidden),
  })

  return { settings, navigationBar }
}
