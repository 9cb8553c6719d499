/**
 * Lets the browser ask before the page is closed or reloaded, if that is needed then, until the returned
 * function is called.
 */
export function askBeforeReload(isNeeded = () => true) {
  const ask = (event: Event) => isNeeded() && event.preventDefault()
  window.addEventListener('beforeunload', ask)
  return () => window.removeEventListener('beforeunload', ask)
}
