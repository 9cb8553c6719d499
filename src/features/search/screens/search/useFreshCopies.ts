import { useEffect, useEffectEvent, useState } from 'react'

import type { AnnotationKind } from '@/core/records/annotation'
import { annotationKinds } from '@/features/annotations/annotationRecords'
import { loadOfflineCopy } from '@/features/annotations/offlineCopies'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { useOnRetry } from '@/store/shared/hooks/useOnRetry'
import { useAppSelector, useAppStore } from '@/store/shared/storeHooks'

import type { SubmittedSearch } from './useSearch'

/**
 * Fetches all the user's annotations with the first search of each visit, since another device may have
 * changed them. The search shows this as loading or failed only if the device had no complete copy yet.
 */
export function useFreshCopies(submitted: SubmittedSearch) {
  const { dispatch, getState } = useAppStore()
  const { isConnected } = useHasConnection()
  const isWhole = useAppSelector(({ bookmarks, highlights, notes }) =>
    [bookmarks, highlights, notes].every(({ hasWholeCopy }) => hasWholeCopy),
  )
  const [ended, setEnded] = useState<SubmittedSearch>()
  const isSearching = submitted !== undefined && isConnected
  const isDue = isSearching && !(ended && isWhole)

  async function load(kinds: readonly AnnotationKind[]) {
    await Promise.all(kinds.map((kind) => dispatch(loadOfflineCopy(kind))))
    setEnded(submitted)
  }
  const loadAll = useEffectEvent(() => void load(annotationKinds))
  useEffect(() => {
    if (isDue) loadAll()
  }, [isDue, submitted])

  const isIncomplete = isSearching && !isWhole
  const hasFailed = isIncomplete && ended === submitted
  useOnRetry(() => {
    if (!hasFailed) return
    setEnded(undefined)
    void load(annotationKinds.filter((kind) => !getState()[kind].hasWholeCopy))
  })
  return { isLoading: isIncomplete && !hasFailed, hasFailed }
}
