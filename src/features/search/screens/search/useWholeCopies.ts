import { useEffect, useState } from 'react'

import { annotationKinds } from '@/features/annotations/annotationRecords'
import { getWholeCopy } from '@/features/annotations/offlineCopies'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

import type { SubmittedSearch } from './useSearch'

/** Fetches the annotations that the device lacks for a search, as it does after the first sign-in. */
export function useWholeCopies(submitted: SubmittedSearch) {
  const dispatch = useAppDispatch()
  const { isConnected } = useHasConnection()
  const isWhole = useAppSelector(({ bookmarks, highlights, notes }) =>
    [bookmarks, highlights, notes].every(({ hasWholeCopy }) => hasWholeCopy),
  )
  const [ended, setEnded] = useState<SubmittedSearch>()
  const isDue = submitted !== undefined && isConnected && !isWhole

  useEffect(() => {
    if (!isDue) return
    void Promise.all(annotationKinds.map((kind) => dispatch(getWholeCopy(kind)))).then(() =>
      setEnded(submitted),
    )
  }, [dispatch, isDue, submitted])

  return { isLoading: isDue && ended !== submitted, hasFailed: isDue && ended === submitted }
}
