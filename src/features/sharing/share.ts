import { events, fireEvent } from '@/core/analytics'
import type { ShareTypes } from '@/core/appTypes'
import { show } from '@/core/dialog'
import { translateText } from '@/i18n/translate'
import { links, LinksUnreachableError } from '@/platform/links/links'
import { openShareSheet } from '@/platform/shareSheet/shareSheet'
import type { ShareResult } from '@/platform/shareSheet/types'
import { appPalletLight } from '@/theme/palettes'

import { openOwnShareSheet } from './ownShareSheet'

const LANGUAGE_COUNT = 1700

interface Share {
  type: ShareTypes
  id: string | number
  title: string
  /** `params` are those of the screen that the link opens. Anybody with the link can read them. */
  metadata?: { params: object }
  callback?: (result: ShareResult) => void
}

let isMakingLink = false

async function makeLink({ type, id, metadata }: Share) {
  isMakingLink = true
  try {
    return await links.createShortLink({
      canonicalId: `${type}-${id}`,
      title: ' ',
      description: ' ',
      feature: type.toUpperCase(),
      metadata: { type, ...(metadata && { params: JSON.stringify(metadata.params) }) },
    })
  } finally {
    // Reset here, since iOS does not always report when the sheet closes.
    isMakingLink = false
  }
}

/**
 * Makes a short link to an item and offers it in the share sheet. Never fails, and does nothing while
 * another link is being made.
 */
export async function share(item: Share): Promise<void> {
  if (isMakingLink) return
  const { title, callback } = item
  try {
    const link = await makeLink(item)
    const result = await (openShareSheet ?? openOwnShareSheet)({
      title,
      message: `${title}\n\n${link} - ${translateText('freeAccessToTheBible', { number: LANGUAGE_COUNT })}`,
      // The native sheet is light in both app themes.
      tintColor: appPalletLight.blackSecondary,
    })
    callback?.(result)
    fireEvent(events.SHARE, { deeplink: link })
  } catch (error) {
    if (error instanceof LinksUnreachableError) {
      show({
        title: translateText('error'),
        supportingText: translateText('sharingServiceUnavailable'),
      })
    }
  }
}
