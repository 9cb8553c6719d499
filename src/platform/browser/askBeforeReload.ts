/** Lets the browser ask before the page is closed or reloaded, until the returned function is called. */
export function askBeforeReload() {
  const ask = (event: Event) => event.preventDefault()
  window.addEventListener('beforeunload', ask)
  return () => window.removeEventListener('beforeunload', ask)
}
