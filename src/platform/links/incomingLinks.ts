import type { IncomingLinks } from './types'

export const incomingLinks: IncomingLinks = {
  takeInitial() {
    const address = new URL(location.href)
    const link = address.searchParams.get('link') ?? undefined
    if (link !== undefined) {
      // Left in the URL, the link would open again on every reload.
      address.searchParams.delete('link')
      history.replaceState(history.state, '', address)
    }
    return Promise.resolve(link)
  },

  // A browser opens every link in a page of its own.
  subscribe: () => () => undefined,
}
