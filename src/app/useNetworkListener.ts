import { useLayoutEffect } from 'react'

import { network } from '@/platform/network/network'
import { setNetworkState } from '@/store/shared/networkActions'
import { executeQueue } from '@/store/shared/queueActions'
import { useAppDispatch } from '@/store/shared/storeHooks'

/** Keeps the store's network state current, and replays the offline queue on reconnecting. */
export function useNetworkListener() {
  const dispatch = useAppDispatch()

  useLayoutEffect(
    () =>
      network.subscribe((report) => {
        dispatch(setNetworkState(report))
        void dispatch(executeQueue())
      }),
    [dispatch],
  )
}
