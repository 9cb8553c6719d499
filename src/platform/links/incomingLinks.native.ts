import * as Linking from 'expo-linking'

import type { IncomingLinks } from './types'

/** The OS passes either the short link itself or an app-scheme URL that contains it. */
function unwrap(url: string) {
  const link = Linking.parse(url).queryParams?.link
  return typeof link === 'string' ? link : url
}

/** The native side outlives a restart of the JS, and would then return the link again. */
function take(url: string) {
  Linking.clearInitialURL()
  return unwrap(url)
}

export const incomingLinks: IncomingLinks = {
  async takeInitial() {
    const url = Linking.getLinkingURL()
    return url ? take(url) : undefined
  },

  subscribe(listener) {
    const subscription = Linking.addEventListener('url', ({ url }) => listener(take(url)))
    return () => subscription.remove()
  },
}
