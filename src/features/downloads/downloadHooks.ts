/*
 * Lets components follow the current user's list of downloaded Bibles.
 */
import { useAppSelector } from '@/store/shared/storeHooks'

import { getDownloadedBibles } from './downloadSelectors'

export const useGetDownloadedBibles = () => useAppSelector(getDownloadedBibles)
