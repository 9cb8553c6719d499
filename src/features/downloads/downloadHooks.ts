import { getMyBibleId } from '@/features/bible/bibleSelectors'
import { getBibleDownload } from '@/store/shared/selectors'
import { useAppSelector } from '@/store/shared/storeHooks'

import { getDownloadedBibles } from './downloadSelectors'

export const useGetDownloadedBibles = () => useAppSelector(getDownloadedBibles)

/** The current user's record of My Bible, if there is one. */
export const useUserDownloadState = () =>
  useAppSelector((state) => getBibleDownload(state, getMyBibleId(state)))
