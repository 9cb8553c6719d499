import type { Direction } from './types'

const RTL_KEY = 'isRTL'
const RTL_LANGUAGE = /^(ar|fa|he|ur)\b/

function readFlag() {
  try {
    const stored = localStorage.getItem(RTL_KEY)
    // At the first start the device's language decides, as it does on phones.
    return stored === null ? RTL_LANGUAGE.test(navigator.language) : stored === 'true'
  } catch {
    // The browser may forbid storage; the layout then runs left to right.
    return false
  }
}

const startedRTL = readFlag()

if (typeof document !== 'undefined') {
  // Set on the document, so that it also reaches what is rendered outside the root view (modals).
  document.dir = startedRTL ? 'rtl' : 'ltr'
  // Inputs have dir="auto", which is left to right while they are empty, whatever the placeholder.
  const style = document.head.appendChild(document.createElement('style'))
  style.textContent = ':placeholder-shown { direction: inherit }'
}

export const isRTL: Direction['isRTL'] = () => startedRTL

export const setRTL: Direction['setRTL'] = (rightToLeft) => {
  try {
    localStorage.setItem(RTL_KEY, String(rightToLeft))
  } catch {
    // Without storage the texts still switch; only the mirroring is lost.
  }
}
