import { OutsideError, requestOutside } from '../outside/requestOutside'
import { incomingLinks } from './incomingLinks'
import type { LinkDelivery, LinkObject } from './types'

const SHORT_LINK = /^https?:\/\/[^/]+\/l\/([\w-]+)(?:[?#]|$)/

export class LinksUnreachableError extends Error {
  readonly code = 1004
}

let deliver: ((link?: string) => void) | undefined
/** A notification that starts the app opens its link before anybody listens. */
let waitingLink: string | undefined

/** Only the id is taken from a link, so a forged one cannot make the app call another host. */
async function resolve(link = ''): Promise<LinkDelivery> {
  const id = SHORT_LINK.exec(link)?.[1]
  if (!id) return {}
  try {
    return { params: await requestOutside('GET', `links/${id}`) }
  } catch (error) {
    return { error }
  }
}

export const links = {
  async createShortLink({ canonicalId, ...link }: LinkObject): Promise<string> {
    try {
      const { url } = await requestOutside('POST', 'links', { canonical_id: canonicalId, ...link })
      if (typeof url !== 'string') throw new Error('The link service sent no link')
      return url
    } catch (error) {
      const isUnreachable = error instanceof OutsideError && (error.status ?? 500) >= 500
      throw isUnreachable ? new LinksUnreachableError(error.message) : error
    }
  },

  /** Delivers once for the start of the app, with or without a link, then for each opened link. */
  subscribe(listener: (delivery: LinkDelivery) => void): () => void {
    const notify = (link?: string) => void resolve(link).then(listener)
    const waiting = waitingLink
    waitingLink = undefined
    deliver = notify
    void incomingLinks.takeInitial().then((link) => notify(waiting ?? link))
    const unsubscribe = incomingLinks.subscribe(notify)
    return () => {
      deliver = undefined
      unsubscribe()
    }
  },

  /** Opens a short link as if it had been pressed outside the app. */
  open(link: string) {
    if (deliver) deliver(link)
    else waitingLink = link
  },
}
