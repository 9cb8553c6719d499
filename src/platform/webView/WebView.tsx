import { useEffect, useEffectEvent, useRef } from 'react'

import type { WebViewProps } from './types'

export function WebView({ url, title, onMessage, onFailure }: WebViewProps) {
  const frame = useRef<HTMLIFrameElement>(null)
  const fail = useEffectEvent(onFailure)
  const receive = useEffectEvent(({ source, origin, data }: MessageEvent<unknown>) => {
    if (source === frame.current?.contentWindow && origin === new URL(url).origin) onMessage(data)
  })

  useEffect(() => {
    const unmounted = new AbortController()
    const { signal } = unmounted
    window.addEventListener('message', (event) => receive(event), { signal })
    // A frame reports no errors, and would show the browser's own error page.
    fetch(url, { method: 'HEAD', mode: 'no-cors', signal }).catch(() => !signal.aborted && fail())
    return () => unmounted.abort()
  }, [url])

  return (
    <iframe
      ref={frame}
      src={url}
      title={title}
      sandbox="allow-scripts allow-same-origin"
      allow="fullscreen"
      style={{ width: '100%', height: '100%', border: 0 }}
    />
  )
}
