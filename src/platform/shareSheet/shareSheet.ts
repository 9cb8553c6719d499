import { browserHistory } from '../browserHistory/browserHistory'
import type { OpenShareSheet } from './types'

const BUTTON =
  'padding: 12px 22px; border: 0; border-radius: 22px; font: inherit; font-weight: 600; cursor: pointer'

const COPY_ICON = `<svg width="20" height="20" viewBox="0 0 24 24" fill="none" stroke="currentColor"
  stroke-width="2" stroke-linecap="round" display="block" aria-hidden="true">
  <rect x="9" y="9" width="12" height="12" rx="2"/><path d="M15 4H6a2 2 0 0 0-2 2v9"/></svg>`

function element<Tag extends keyof HTMLElementTagNameMap>(
  tag: Tag,
  style: string,
  ...children: (Node | string)[]
) {
  const node = document.createElement(tag)
  node.style.cssText = style
  node.append(...children)
  return node
}

/** Most browsers have no share sheet; this one shows the message and copies it. */
export const openShareSheet: OpenShareSheet = ({ message, labels }) =>
  new Promise((resolve) => {
    const text = element(
      'p',
      `margin: 14px 0 18px; padding: 14px; max-height: 40vh; overflow: auto; border-radius: 12px;
      background: #f1f3f4; white-space: pre-wrap; overflow-wrap: anywhere; unicode-bidi: plaintext`,
      message,
    )
    const close = element('button', `${BUTTON}; background: none; color: inherit`, labels.close)
    const copy = element('button', `${BUTTON}; background: #1c1c1e; color: #fff`)
    // The dictionaries have no word for it, since phones bring their own sheet.
    copy.innerHTML = COPY_ICON
    copy.title = 'Copy'
    const sheet = element(
      'dialog',
      `margin: auto auto 0; padding: 0; width: 100%; max-width: 480px; border: 0;
      border-radius: 20px 20px 0 0; background: #fff; color: #1c1c1e;
      font: 15px/1.4 system-ui, sans-serif`,
      element(
        'div',
        'padding: 22px 24px',
        element('strong', 'font-size: 18px', labels.heading),
        text,
        element('div', 'display: flex; justify-content: end; gap: 8px', close, copy),
      ),
    )
    sheet.dataset.testid = 'share-sheet'
    sheet.setAttribute('aria-label', labels.heading)
    text.dataset.testid = 'share-message'
    copy.autofocus = true

    const releaseBack = browserHistory.interceptBack(() => sheet.close())
    close.onclick = () => sheet.close()
    sheet.onclick = ({ target }) => target === sheet && sheet.close()
    copy.onclick = async () => {
      try {
        await navigator.clipboard.writeText(message)
        sheet.close('shared')
      } catch {
        // The browser denied clipboard access: select the text so that the user can copy it.
        getSelection()?.selectAllChildren(text)
      }
    }
    sheet.onclose = () => {
      releaseBack()
      sheet.remove()
      resolve(sheet.returnValue === 'shared' ? 'shared' : 'dismissed')
    }

    document.body.append(sheet)
    sheet.showModal()
    sheet.animate(
      { transform: ['translateY(100%)', 'none'] },
      { duration: 220, easing: 'ease-out' },
    )
  })
