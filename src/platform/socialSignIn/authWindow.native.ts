import { makeRedirectUri } from 'expo-auth-session'
import { openAuthSessionAsync } from 'expo-web-browser'

import type { AuthWindow } from './types'

const getRedirectUrl = () => makeRedirectUri({ path: 'signed-in' })

let isOpen = false

export const authWindow: AuthWindow = {
  getRedirectUrl,

  async open(url) {
    if (isOpen) return undefined
    isOpen = true
    const result = await openAuthSessionAsync(url, getRedirectUrl()).finally(() => {
      isOpen = false
    })
    return result.type === 'success' ? result.url : undefined
  },
}
