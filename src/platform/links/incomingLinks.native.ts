import * as Linking from 'expo-linking'

import type { IncomingLinks } from './types'

/** The OS passes either the short link itself or an app-scheme URL that contains it. */
function unwrap(url: string) {
  const link = Linking.parse(url).queryParams?.link
  return typeof link === 'string' ? link : url
}

let isInitialTaken = false

export const incomingLinks: IncomingLinks = {
  async takeInitial() {
    if (isInitialTaken) return undefined
    isInitialTaken = true
    const url = await Linking.getInitialURL()
    return url ? unwrap(url) : undefined
  },

  subscribe(listener) {
    const subscription = Linking.addEventListener('url', ({ url }) => listener(unwrap(url)))
    return () => subscription.remove()
  },
}
