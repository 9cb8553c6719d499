/**
 * The second press of a double click often lands on the next screen, and would select its text. Only
 * fields, and texts that are there to be copied, keep this way to select a word.
 */
export function preventDoubleClickSelection() {
  document.addEventListener('mousedown', (event) => {
    const { detail, target } = event
    if (detail < 2 || !(target instanceof Element) || target.matches('input, textarea')) return
    if (getComputedStyle(target).userSelect !== 'text') event.preventDefault()
  })
}
