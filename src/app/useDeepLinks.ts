import { useEffect, useState } from 'react'

import { handleDeepLink } from '@/navigation/links/handleDeepLink'
import { links } from '@/platform/links/links'
import { useAppStore } from '@/store/shared/storeHooks'

export function useDeepLinks() {
  const store = useAppStore()
  // Read before this launch is counted, so it stays 0 throughout the first launch.
  const [earlierLaunches] = useState(() => store.getState().settings.engagement.launchedCounter)

  useEffect(
    () => links.subscribe((delivery) => handleDeepLink(delivery, store.dispatch, earlierLaunches)),
    [store, earlierLaunches],
  )
}
