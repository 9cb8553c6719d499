import { useEffect } from 'react'

import { FeaturedPlaylists } from '@/features/playlists/screens/featuredPlaylists/FeaturedPlaylists'
import { setNetworkState } from '@/store/shared/networkActions'
import { useAppDispatch } from '@/store/shared/storeHooks'

/** No screen of the app leads here. The playlists come from the local services. */
export default function FeaturedPlaylistsPage() {
  const dispatch = useAppDispatch()
  useEffect(() => {
    dispatch(setNetworkState({ isConnected: true, isInternetReachable: true, type: 'wifi' }))
  }, [dispatch])
  return <FeaturedPlaylists />
}
