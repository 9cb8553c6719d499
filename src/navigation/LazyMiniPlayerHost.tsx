import { type ComponentType, useEffect, useState } from 'react'

import { loadCode } from '@/core/utils/loadCode'

/** Keeps the player out of the first screen's script. */
export function LazyMiniPlayerHost() {
  const [{ Host }, setLoaded] = useState<{ Host?: ComponentType }>({})

  useEffect(
    () =>
      loadCode(
        () => import('./PlayerHost'),
        ({ PlayerHost }) => setLoaded({ Host: PlayerHost }),
      ),
    [],
  )

  return Host ? <Host /> : null
}
