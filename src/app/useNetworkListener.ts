import { useLayoutEffect } from 'react'

import { network } from '@/platform/network/network'
import { setNetworkState } from '@/store/shared/networkActions'
import { executeQueue } from '@/store/shared/queueActions'
import { useAppDispatch } from '@/store/shared/storeHooks'

/** Keeps the store's network state true, and sends what was written offline once it can go. */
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
