/** How long a response may be silent, before its headers or inside its body. */
const SILENCE_TIMEOUT = 30_000

/** For each pending read, a function that ends it once it has been silent for too long. */
const checks = new Set<() => void>()

/** Does the work of the timers, which Android does not run in the background. */
export const endStalledRequests = () => checks.forEach((check) => check())

/** Reads a response to its end, however long that takes, as long as it keeps arriving. */
export async function fetchText(url: string, init: RequestInit = {}, timeout = SILENCE_TIMEOUT) {
  const abort = new AbortController()

  // Not every client rejects a pending read when it is aborted.
  const unlessSilent = <Value>(pending: Promise<Value>) =>
    new Promise<Value>((resolve, reject) => {
      const deadline = Date.now() + timeout
      const timer = setTimeout(end, timeout)
      const check = () => Date.now() >= deadline && end()
      checks.add(check)

      function stopWatching() {
        clearTimeout(timer)
        checks.delete(check)
      }
      function end() {
        stopWatching()
        reject(new Error('The response has stalled'))
        abort.abort()
      }
      pending.finally(stopWatching).then(resolve, reject)
    })

  const response = await unlessSilent(fetch(url, { ...init, signal: abort.signal }))
  const { status } = response
  const reader = response.body?.getReader()
  if (!reader) return { status, text: await unlessSilent(response.text()) }

  const decoder = new TextDecoder()
  let text = ''
  for (;;) {
    const { done, value } = await unlessSilent(reader.read())
    if (done) return { status, text: text + decoder.decode() }
    text += decoder.decode(value, { stream: true })
  }
}
