import { useEffect } from 'react'

import { FeaturedPlans } from '@/features/plans/screens/featuredPlans/FeaturedPlans'
import { setNetworkState } from '@/store/shared/networkActions'
import { useAppDispatch } from '@/store/shared/storeHooks'

/** No screen of the app leads here. The plans come from the local services. */
export default function FeaturedPlansPage() {
  const dispatch = useAppDispatch()
  useEffect(() => {
    dispatch(setNetworkState({ isConnected: true, isInternetReachable: true, type: 'wifi' }))
  }, [dispatch])
  return <FeaturedPlans />
}
