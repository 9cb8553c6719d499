import type { OpenInBrowser } from './types'

export const openInBrowser: OpenInBrowser = async (url) => {
  // "noopener" would hide whether the tab opened, so the opener is dropped manually.
  const tab = window.open(url, '_blank')
  if (!tab) throw new Error('The browser refused to open a tab')
  tab.opener = null
}
