import { useEffect } from 'react'

import type { AnnotationKind } from '@/core/records/annotation'
import { loadCode } from '@/core/utils/loadCode'
import { annotationKinds } from '@/features/annotations/annotationRecords'
import { getCanReachAppService, getIsActiveTab, getUser } from '@/store/shared/selectors'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

/** A copy that is only refreshed can wait: its hundred pages would slow the first screen down. */
const REFRESH_DELAY = 3000

/** A component, so that a copy that arrives renders nothing else. */
function OfflineCopy({ kind }: { kind: AnnotationKind }) {
  const dispatch = useAppDispatch()
  const apiToken = useAppSelector((state) => getUser(state).apiToken)
  // A browser tab that is not in use yet would later put its copy in place of what another one has changed.
  const isDue = useAppSelector(
    (state) =>
      getIsActiveTab(state) &&
      getCanReachAppService(state) &&
      !state.annotationSync.freshCopies[kind],
  )
  const hasCopy = useAppSelector((state) => state[kind].hasWholeCopy)

  useEffect(() => {
    if (!apiToken || !isDue) return
    let giveUp = () => {}
    function load() {
      giveUp = loadCode(
        () => import('@/features/annotations/offlineCopies'),
        ({ loadOfflineCopy }) => void dispatch(loadOfflineCopy(kind)),
      )
    }
    const timer = setTimeout(load, hasCopy ? REFRESH_DELAY : 0)
    return () => {
      clearTimeout(timer)
      giveUp()
    }
  }, [dispatch, kind, apiToken, isDue, hasCopy])

  return null
}

/** Fetches all the user's annotations once for each start and sign-in, for use offline. */
export const OfflineCopies = () =>
  annotationKinds.map((kind) => <OfflineCopy key={kind} kind={kind} />)
