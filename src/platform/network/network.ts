import type { Network, NetworkReport } from './types'

declare global {
  interface Navigator {
    /** Only some browsers report the connection speed. */
    connection?: EventTarget & { effectiveType?: string }
  }
}

function readReport(): NetworkReport {
  const { onLine, connection } = navigator
  const isSlow = onLine && connection?.effectiveType?.endsWith('2g')
  return {
    isConnected: onLine,
    isInternetReachable: onLine,
    type: isSlow ? 'cellular' : onLine ? 'unknown' : 'none',
    details: isSlow ? { cellularGeneration: '2g' } : {},
  }
}

export const network: Network = {
  fetch: async () => readReport(),

  subscribe(listener) {
    const listening = new AbortController()
    const { signal } = listening
    let last = ''
    function report() {
      const current = readReport()
      // The browser also announces every new estimate of the speed.
      if (JSON.stringify(current) === last) return
      last = JSON.stringify(current)
      listener(current)
    }
    window.addEventListener('online', report, { signal })
    window.addEventListener('offline', report, { signal })
    navigator.connection?.addEventListener('change', report, { signal })
    report()
    return () => listening.abort()
  },
}
