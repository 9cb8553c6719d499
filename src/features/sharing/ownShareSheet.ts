import type { ShareResult } from '@/platform/shareSheet/types'

export interface ShareOffer {
  message: string
  settle: (result: ShareResult) => void
}

let host: ((offer: ShareOffer) => void) | undefined

export function registerShareSheet(show: typeof host) {
  host = show
  return () => (host = undefined)
}

/** Offers the message in `ShareSheet`, and resolves when that closes. */
export const openOwnShareSheet = ({ message }: { message: string }) =>
  new Promise<ShareResult>((settle) => (host ? host({ message, settle }) : settle('dismissed')))
