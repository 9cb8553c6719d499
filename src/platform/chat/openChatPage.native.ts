import { openBrowserAsync } from 'expo-web-browser'

import type { OpenChatPage } from './types'

/** In a sheet over the app, so that asking for help never leaves it. */
export const openChatPage: OpenChatPage = (url) => {
  openBrowserAsync(url).catch(() => {
    // A phone without a browser has nothing to show the page in.
  })
}
