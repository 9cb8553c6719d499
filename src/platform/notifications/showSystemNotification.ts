import { showBanner } from './showBanner'
import type { LocalNotification } from './types'

/** For a hidden page. Where the browser refuses it, a banner waits until the page is seen. */
export function showSystemNotification(notification: LocalNotification, onTap: () => void) {
  function showBannerLater() {
    const show = () => showBanner(notification, onTap)
    document.addEventListener('visibilitychange', show, { once: true })
  }

  try {
    const { title, message } = notification
    const shown = new Notification(title ?? document.title, { body: message })
    shown.onerror = showBannerLater
    shown.onclick = () => {
      window.focus()
      shown.close()
      onTap()
    }
  } catch {
    // Chrome on Android has the class, but not for pages.
    showBannerLater()
  }
}
