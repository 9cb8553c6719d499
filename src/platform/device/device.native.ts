import * as Application from 'expo-application'
import Constants from 'expo-constants'
import * as ExpoDevice from 'expo-device'

import { isIOS } from '../os/os'
import type { Device } from './types'

const appVersion = Application.nativeApplicationVersion ?? ''
const modelId: unknown = ExpoDevice.modelId

// Reading it starts a web view, which is too slow to do for every request.
let systemUserAgent: Promise<string | null> | undefined

export const device: Device = {
  appVersion,
  isTablet: ExpoDevice.deviceType === ExpoDevice.DeviceType.TABLET,
  modelId: typeof modelId === 'string' ? modelId : undefined,
  apiLevel: ExpoDevice.platformApiLevel ?? undefined,
  getUniqueId: async () =>
    isIOS ? ((await Application.getIosIdForVendorAsync()) ?? '') : Application.getAndroidId(),
  async getUserAgent() {
    // A request must go out even on a phone whose web view is missing or broken.
    systemUserAgent ??= Constants.getWebViewUserAgentAsync().catch(() => null)
    const system = (await systemUserAgent) ?? ''
    return `${Application.applicationName ?? ''}/${appVersion} ${system}`.trim()
  },
}
