import * as Linking from 'expo-linking'

import type { IncomingLinks } from './types'

/** The OS passes either the short link itself or an app-scheme URL that contains it. */
function unwrap(address: string) {
  const link = Linking.parse(address).queryParams?.link
  return typeof link === 'string' ? link : address
}

let isInitialTaken = false

export const incomingLinks: IncomingLinks = {
  async takeInitial() {
    if (isInitialTaken) return undefined
    isInitialTaken = true
    const address = await Linking.getInitialURL()
    return address ? unwrap(address) : undefined
  },

  subscribe(listener) {
    const subscription = Linking.addEventListener('url', ({ url }) => listener(unwrap(url)))
    return () => subscription.remove()
  },
}
