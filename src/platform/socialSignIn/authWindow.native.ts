import { makeRedirectUri } from 'expo-auth-session'
import { openAuthSessionAsync } from 'expo-web-browser'

import type { AuthWindow } from './types'

const getReturnAddress = () => makeRedirectUri({ path: 'signed-in' })

export const authWindow: AuthWindow = {
  getReturnAddress,

  async open(url) {
    const result = await openAuthSessionAsync(url, getReturnAddress())
    return result.type === 'success' ? result.url : undefined
  },
}
