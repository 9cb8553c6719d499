/*
 * Loads a copy of each kind of annotation when there is a token, a connection and no fresh copy.
 * Each kind has its own effect, so one that is already fresh does not hold back the others.
 */
import { useEffect } from 'react'

import type { AnnotationKind } from '@/core/records/annotation'
import { log } from '@/core/utils/log'
import { getIsConnected, getUser } from '@/store/shared/selectors'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

function useOfflineCopy(kind: AnnotationKind) {
  const dispatch = useAppDispatch()
  const apiToken = useAppSelector((state) => getUser(state).apiToken)
  const isDue = useAppSelector(
    (state) => getIsConnected(state) && !state.annotationSync.freshCopies[kind],
  )

  useEffect(() => {
    if (!apiToken || !isDue) return
    // Imported on demand, which keeps this code out of the launch. A failed import is logged, and
    // tried again only when one of the dependencies changes.
    import('@/features/annotations/offlineCopies').then(
      ({ loadOfflineCopy }) => dispatch(loadOfflineCopy(kind)),
      (error: unknown) => log('Offline copies not loaded', error),
    )
  }, [dispatch, kind, apiToken, isDue])
}

/** Fetches all the user's annotations once for each start and sign-in, for use offline. */
export function useOfflineCopies() {
  useOfflineCopy('bookmarks')
  useOfflineCopy('highlights')
  useOfflineCopy('notes')
}
