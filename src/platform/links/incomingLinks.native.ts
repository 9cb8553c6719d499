import * as Linking from 'expo-linking'

import type { IncomingLinks } from './types'

/** The phone hands over the short link itself, or the app's own address with the link inside. */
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
