export function reload(): Promise<void> {
  location.reload()
  return Promise.resolve()
}
