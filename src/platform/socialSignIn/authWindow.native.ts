import { openAuthSessionAsync } from 'expo-web-browser'

import { config } from '@/config'

import { isIOS } from '../os/os'
import type { AuthWindow } from './types'

let isOpen = false

export const authWindow: AuthWindow = {
  getRedirectUrl(provider) {
    const iosUrl = provider === 'google' && isIOS ? config.signIn.google.iosRedirectUrl : undefined
    return iosUrl ?? config.signIn[provider].redirectUrl
  },

  async open(url, redirectUrl) {
    if (isOpen) return undefined
    isOpen = true
    const result = await openAuthSessionAsync(url, redirectUrl).finally(() => {
      isOpen = false
    })
    return result.type === 'success' ? result.url : undefined
  },
}
