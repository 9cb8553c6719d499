/*
 * Shows the search screen after telling the store that there is a Wi-Fi connection.
 */
import { useEffect } from 'react'

import { DiscoverSearch } from '@/features/search/screens/search/DiscoverSearch'
import { setNetworkState } from '@/store/shared/networkActions'
import { useAppDispatch } from '@/store/shared/storeHooks'

/** Finds something only while the local services run. */
export default function DiscoverSearchPage() {
  const dispatch = useAppDispatch()
  // Effects run after the first render, so that render still sees the earlier network state.
  useEffect(() => {
    dispatch(setNetworkState({ isConnected: true, isInternetReachable: true, type: 'wifi' }))
  }, [dispatch])
  return <DiscoverSearch />
}
