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

/** Makes a short link to an item and offers it in the share sheet. Never fails. */
export async function share({ type, id, title, metadata, callback }: Share): Promise<void> {
  try {
    const link = await links.createShortLink({
      canonicalId: `${type}-${id}`,
      title: ' ',
      description: ' ',
      feature: type.toUpperCase(),
      metadata: { type, ...(metadata && { params: JSON.stringify(metadata.params) }) },
    })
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
