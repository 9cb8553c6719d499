import type { LocalNotification } from './types'

const SHOWN_MS = 8_000

let list: HTMLElement | undefined

/** Holds the banners of reminders that are due at the same time, one below the other. */
function createList() {
  const element = document.createElement('div')
  element.style.cssText = `position: fixed; top: 12px; inset-inline: 12px; z-index: 10000;
    display: grid; gap: 8px; max-width: 420px; margin: auto; pointer-events: none`
  document.body.append(element)
  return element
}

/** The browser's counterpart of the banner that a phone slides over the running app. */
export function showBanner({ title, message, color }: LocalNotification, onTap: () => void) {
  const heading = document.createElement('strong')
  heading.textContent = title ?? document.title
  const text = document.createElement('span')
  text.textContent = message

  const banner = document.createElement('button')
  banner.dataset.testid = 'notification-banner'
  banner.setAttribute('aria-live', 'polite')
  banner.style.cssText = `display: grid; gap: 2px; padding: 14px 18px; pointer-events: auto;
    border: 0; border-radius: 16px; background: #fff; color: #1c1c1e;
    font: 15px/1.35 system-ui, sans-serif; text-align: start; cursor: pointer;
    box-shadow: 0 6px 24px #0006`
  heading.style.color = color ?? ''
  banner.append(heading, text)
  banner.onclick = () => {
    banner.remove()
    onTap()
  }

  list ??= createList()
  list.append(banner)
  banner.animate(
    { transform: ['translateY(-150%)', 'none'] },
    { duration: 250, easing: 'ease-out' },
  )
  setTimeout(() => banner.remove(), SHOWN_MS)
}
