import { useEffect, useState } from 'react'

import { annotationKinds } from '@/features/annotations/annotationRecords'
import { loadOfflineCopy } from '@/features/annotations/offlineCopies'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

import type { SubmittedSearch } from './useSearch'

/**
 * Fetches all the user's annotations with the first search of each visit, since another device may have
 * changed them. The search shows this as loading or failed only if the device had no complete copy yet.
 */
export function useFreshCopies(submitted: SubmittedSearch) {
  const dispatch = useAppDispatch()
  const { isConnected } = useHasConnection()
  const isWhole = useAppSelector(({ bookmarks, highlights, notes }) =>
    [bookmarks, highlights, notes].every(({ hasWholeCopy }) => hasWholeCopy),
  )
  const [ended, setEnded] = useState<SubmittedSearch>()
  const isSearching = submitted !== undefined && isConnected
  const isDue = isSearching && !(ended && isWhole)

  useEffect(() => {
    if (!isDue) return
    void Promise.all(annotationKinds.map((kind) => dispatch(loadOfflineCopy(kind)))).then(() =>
      setEnded(submitted),
    )
  }, [dispatch, isDue, submitted])

  const isIncomplete = isSearching && !isWhole
  return {
    isLoading: isIncomplete && ended !== submitted,
    hasFailed: isIncomplete && ended === submitted,
  }
}
