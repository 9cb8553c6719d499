import { useCallback, useEffect, useMemo, useRef, useState } from 'react'

import { isTokenRefused } from '@/core/failure'
import { DEFAULT_RETRY_DURATION } from '@/core/loadState'
import type { AnnotationKind, AnnotationOf } from '@/core/records/annotation'
import type { ChapterPlace } from '@/core/records/bible'
import type { Outcome } from '@/core/thunkUtils'
import {
  getIsChapterDownloaded,
  getStoredAnnotations,
} from '@/features/downloads/downloadSelectors'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { getUserId } from '@/store/shared/selectors'
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/shared/storeHooks'

import { isInChapter } from './annotationRecords'
import { getOfflineCopy, loadChapterList } from './offlineCopies'
import { type AnnotationWrite, withWrites } from './withWrites'

/** Fetches a chapter's list when it opens, and retries after any failure except a refused token. */
function useChapterLoad(kind: AnnotationKind, place: ChapterPlace) {
  const dispatch = useAppDispatch()
  const userId = useAppSelector(getUserId)
  const { isConnected } = useHasConnection()
  const [loadedPlace, setLoadedPlace] = useState<ChapterPlace>()
  const request = useRef<Promise<Outcome>>(undefined)

  const load = useCallback(() => {
    request.current ??= dispatch(loadChapterList(kind, place)).then((outcome) => {
      if (request.current !== current) return outcome
      if (outcome.ok) setLoadedPlace(place)
      else request.current = undefined
      return outcome
    })
    const current: Promise<Outcome> = request.current
    return current
  }, [dispatch, kind, place])

  useEffect(() => {
    if (!isConnected || userId === undefined || !place.bibleId) return
    async function loadAndRetry() {
      const outcome = await load()
      if (!outcome.ok && isTokenRefused(outcome.error)) clearInterval(retry)
    }
    const retry = setInterval(() => void loadAndRetry(), DEFAULT_RETRY_DURATION)
    void loadAndRetry()
    return () => {
      clearInterval(retry)
      request.current = undefined
    }
  }, [isConnected, userId, place, load])

  return { isLoaded: loadedPlace === place, load }
}

/**
 * A chapter's annotations of one kind, from the offline copy, with the unconfirmed writes applied.
 * The service's list updates the copy. `place` must be memoised.
 */
export function useAnnotationsInChapter<Kind extends AnnotationKind>(
  kind: Kind,
  place: ChapterPlace,
) {
  type Entry = AnnotationOf<Kind>
  const store = useAppStore()
  const { isLoaded, load } = useChapterLoad(kind, place)
  const copy = useAppSelector((state) => getOfflineCopy(state, kind))
  const pending = useAppSelector((state) => state.annotationSync.pending)
  // Before the offline copy is complete, a downloaded chapter can have annotations that it lacks.
  const downloaded = useAppSelector((state) =>
    !isLoaded && !state[kind].hasWholeCopy && getIsChapterDownloaded(state, place)
      ? getStoredAnnotations(state, place)?.[kind]
      : undefined,
  ) as Entry[] | undefined

  const ofChapter = useCallback(
    (records: Entry[], writes: AnnotationWrite[] = []) =>
      withWrites(kind, records, writes).filter((entry) => isInChapter(entry, place)),
    [kind, place],
  )
  const stored = useMemo(() => ofChapter(copy), [ofChapter, copy])
  const shown = useMemo(
    () => ofChapter(stored.length === 0 && downloaded ? downloaded : stored, pending),
    [ofChapter, stored, downloaded, pending],
  )

  return {
    shown,
    /** What the service has confirmed; undefined until its list has loaded. */
    stored: isLoaded ? stored : undefined,
    /** Waits for the service's list: only that tells whether a press adds, removes or edits. */
    async whenLoaded(): Promise<Outcome<Entry[]>> {
      const outcome = await load()
      if (!outcome.ok) return outcome
      const state = store.getState()
      return {
        ok: true,
        result: ofChapter(getOfflineCopy(state, kind), state.annotationSync.pending),
      }
    },
  }
}
