const FIRST_RETRY_MS = 3_000
const LONGEST_RETRY_MS = 60_000

interface MessageStream {
  getUrl: () => Promise<string>
  onMessage: (data: string) => void
  /** The URL is no longer valid; the next attempt requests a new one. */
  onGone: () => Promise<void>
}

/**
 * Subscribes to server-sent events until the returned function is called. Phones have no
 * `EventSource`.
 */
export function followMessageStream({ getUrl, onMessage, onGone }: MessageStream) {
  let retryMs = FIRST_RETRY_MS
  let isStopped = false
  let current: XMLHttpRequest | undefined

  function retry() {
    if (isStopped) return
    setTimeout(connect, retryMs)
    retryMs = Math.min(retryMs * 2, LONGEST_RETRY_MS)
  }

  function listen(url: string) {
    if (isStopped) return
    const request = new XMLHttpRequest()
    current = request
    let read = 0
    request.onprogress = () => {
      if (request.status !== 200) return
      retryMs = FIRST_RETRY_MS
      const end = request.responseText.lastIndexOf('\n') + 1
      const lines = request.responseText.slice(read, end).split('\n')
      read = end
      for (const line of lines) if (line.startsWith('data:')) onMessage(line.slice('data:'.length))
    }
    request.onloadend = () => {
      if (request.status === 404) onGone().then(retry, retry)
      else retry()
    }
    request.open('GET', url)
    request.setRequestHeader('Accept', 'text/event-stream')
    request.send()
  }

  function connect() {
    getUrl().then(listen, retry)
  }

  connect()
  return () => {
    isStopped = true
    current?.abort()
  }
}
