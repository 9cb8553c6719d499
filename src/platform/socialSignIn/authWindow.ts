import type { AuthWindow } from './types'

/** A window of another site sends no event when it is closed. */
const CLOSED_CHECK_INTERVAL = 300

let lastPopup: Window | undefined

export const authWindow: AuthWindow = {
  // A page of its own (in `public`), so that the small window does not start the app a second time.
  getRedirectUrl: () => `${location.origin}/signed-in.html`,

  open: (url) =>
    new Promise((resolve) => {
      lastPopup?.close()
      const popup = window.open(url, '_blank', 'popup,width=480,height=680')
      if (!popup) throw new Error('The browser refused to open a window')
      lastPopup = popup

      function end(redirectUrl?: string) {
        clearInterval(timer)
        window.removeEventListener('message', onMessage)
        popup?.close()
        resolve(redirectUrl)
      }
      function onMessage({ source, origin, data }: MessageEvent<unknown>) {
        if (source === popup && origin === location.origin && typeof data === 'string') end(data)
      }
      const timer = setInterval(() => popup.closed && end(), CLOSED_CHECK_INTERVAL)
      window.addEventListener('message', onMessage)
    }),
}
