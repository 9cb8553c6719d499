import { events, fireEvent } from '@/core/analytics'
import type { ShareTypes } from '@/core/appTypes'
import { show } from '@/core/dialog'
import { translateText } from '@/i18n/translate'
import { links, LinksUnreachableError } from '@/platform/links/links'
import { openShareSheet } from '@/platform/shareSheet/shareSheet'
import type { ShareResult } from '@/platform/shareSheet/types'
import { darkTheme } from '@/theme/palettes'

import { getScreen, isMakingLink, showProgress } from './linkInProgress'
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

const makeLink = ({ type, id, metadata }: Share) =>
  links.createShortLink({
    canonicalId: `${type}-${id}`,
    title: ' ',
    description: ' ',
    feature: type.toUpperCase(),
    metadata: { type, ...(metadata && { params: JSON.stringify(metadata.params) }) },
  })

/**
 * Makes a short link to an item and offers it in the share sheet, unless the user has left the screen
 * meanwhile. Never fails. A second press is ignored while the link is being made.
 */
export async function share(item: Share): Promise<void> {
  if (isMakingLink()) return
  const screen = getScreen()
  const { title, callback } = item
  try {
    // Ends here, since iOS does not always report when the sheet closes.
    const link = await showProgress(makeLink(item))
    if (getScreen() !== screen) return
    const result = await (openShareSheet ?? openOwnShareSheet)({
      title,
      message: `${title}\n\n${link} - ${translateText('freeAccessToTheBible', { number: LANGUAGE_COUNT })}`,
      // The native sheet is light in both app themes.
      tintColor: darkTheme.panel,
    })
    callback?.(result)
    fireEvent(events.SHARE, { deeplink: link })
  } catch (error) {
    if (error instanceof LinksUnreachableError && getScreen() === screen) {
      show({
        title: translateText('error'),
        supportingText: translateText('sharingServiceUnavailable'),
      })
    }
  }
}
