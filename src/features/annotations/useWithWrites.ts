import { useMemo, useState } from 'react'

import type { AnnotationKind, AnnotationOf } from '@/core/records/annotation'
import { useAppSelector } from '@/store/shared/storeHooks'

import { getWritesSince } from './annotationSyncSlice'
import { getPendingWrites } from './pendingWrites'
import { withWrites } from './withWrites'

/** Applies this device's writes to records that the service has sent since the screen opened. */
export function useWithWrites<Kind extends AnnotationKind, Entry extends AnnotationOf<Kind>>(
  kind: Kind,
  records: Entry[],
) {
  const [start] = useState(Date.now)
  const finished = useAppSelector((state) => state.annotationSync.finished)
  const pending = useAppSelector(getPendingWrites)
  return useMemo(
    () => withWrites(kind, records, [...getWritesSince(finished, start), ...pending]),
    [kind, records, finished, start, pending],
  )
}
