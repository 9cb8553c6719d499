/**
 * The second press of a double click often lands on the next screen, where it would select a word. It still
 * does so in text fields, and in texts that are marked as selectable.
 */
export function preventDoubleClickSelection() {
  document.addEventListener('mousedown', (event) => {
    const { detail, target } = event
    if (detail < 2 || !(target instanceof Element) || target.matches('input, textarea')) return
    if (getComputedStyle(target).userSelect !== 'text') event.preventDefault()
  })
}
