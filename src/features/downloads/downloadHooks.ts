import { getMyBibleId } from '@/features/catalogue/bibleSelectors'
import { useAppSelector } from '@/store/shared/storeHooks'

import { getBibleDownload, getDownloadedBibles } from './downloadSelectors'

export const useGetDownloadedBibles = () => useAppSelector(getDownloadedBibles)

/** The current user's record of My Bible, if there is one. */
export const useUserDownloadState = () =>
  useAppSelector((state) => getBibleDownload(state, getMyBibleId(state)))
