import type { IncomingLinks } from './types'

export const incomingLinks: IncomingLinks = {
  takeInitial() {
    const pageUrl = new URL(location.href)
    const link = pageUrl.searchParams.get('link') ?? undefined
    if (link !== undefined) {
      // Left in the URL, the link would open again on every reload.
      pageUrl.searchParams.delete('link')
      history.replaceState(history.state, '', pageUrl)
    }
    return Promise.resolve(link)
  },

  // A browser opens every link in a page of its own.
  subscribe: () => () => undefined,
}
