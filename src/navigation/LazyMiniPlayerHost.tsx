import { type ComponentType, useEffect, useState } from 'react'

const RETRY_DELAY = 5000

/** Keeps the player out of the first screen's script; a failed fetch is retried silently. */
export function LazyMiniPlayerHost() {
  const [{ Host }, setLoaded] = useState<{ Host?: ComponentType }>({})

  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined
    function load() {
      import('./PlayerHost').then(
        ({ PlayerHost }) => setLoaded({ Host: PlayerHost }),
        () => (timer = setTimeout(load, RETRY_DELAY)),
      )
    }
    load()
    return () => clearTimeout(timer)
  }, [])

  return Host ? <Host /> : null
}
