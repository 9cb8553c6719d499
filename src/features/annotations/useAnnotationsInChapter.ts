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
import { appState } from '@/platform/appState/appState'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { getUserId } from '@/store/shared/selectors'
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/shared/storeHooks'

import { annotationKinds, isInChapter } from './annotationRecords'
import { getOfflineCopy, loadChapterList } from './offlineCopies'
import { getPendingWrites } from './pendingWrites'
import { type AnnotationWrite, withWrites } from './withWrites'

/** Fetches a chapter's lists when it opens, and retries after any failure except a refused token. */
function useChapterLoad(place: ChapterPlace) {
  const dispatch = useAppDispatch()
  const userId = useAppSelector(getUserId)
  const { isConnected } = useHasConnection()
  const [loaded, setLoaded] = useState<{ place: ChapterPlace; kinds: AnnotationKind[] }>()
  const requests = useRef(new Map<AnnotationKind, Promise<Outcome>>())

  const load = useCallback(
    (kind: AnnotationKind) => {
      const { current } = requests
      const request =
        current.get(kind) ??
        dispatch(loadChapterList(kind, place)).then((outcome) => {
          if (!outcome.ok) current.delete(kind)
          return outcome
        })
      current.set(kind, request)
      return request
    },
    [dispatch, place],
  )

  useEffect(() => {
    if (!isConnected || userId === undefined || !place.bibleId) return
    let isOpen = true
    async function loadAndRetry() {
      const outcomes = await Promise.all(annotationKinds.map(load))
      if (!isOpen) return
      // Once for all three, since it renders the whole page.
      setLoaded({ place, kinds: annotationKinds.filter((_, index) => outcomes[index]?.ok) })
      const isRefused = outcomes.some((outcome) => !outcome.ok && isTokenRefused(outcome.error))
      if (isRefused || outcomes.every(({ ok }) => ok)) clearInterval(retry)
    }
    const retry = setInterval(() => void loadAndRetry(), DEFAULT_RETRY_DURATION)
    void loadAndRetry()
    // The user may have used another device meanwhile. If this fails, the last lists stay.
    const unsubscribe = appState.subscribe((status) => {
      if (status !== 'active') return
      for (const kind of annotationKinds) void dispatch(loadChapterList(kind, place))
    })
    return () => {
      isOpen = false
      clearInterval(retry)
      unsubscribe()
      requests.current = new Map()
    }
  }, [dispatch, isConnected, userId, place, load])

  return { loadedKinds: loaded?.place === place ? loaded.kinds : [], load }
}

function useChapterList<Kind extends AnnotationKind>(
  kind: Kind,
  place: ChapterPlace,
  { loadedKinds, load }: ReturnType<typeof useChapterLoad>,
) {
  type Entry = AnnotationOf<Kind>
  const isLoaded = loadedKinds.includes(kind)
  const store = useAppStore()
  const copy = useAppSelector((state) => getOfflineCopy(state, kind))
  const pending = useAppSelector(getPendingWrites)
  const isCopyFresh = useAppSelector((state) => Boolean(state.annotationSync.freshCopies[kind]))
  const isKnown = isLoaded || isCopyFresh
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
    /** Whether `whenKnown` resolves at once. */
    isKnown,
    /** Waits for a list from the service: only that tells whether a press adds, removes or edits. */
    async whenKnown(): Promise<Outcome<Entry[]>> {
      const outcome = isKnown ? undefined : await load(kind)
      if (outcome?.ok === false) return outcome
      const state = store.getState()
      return {
        ok: true,
        result: ofChapter(getOfflineCopy(state, kind), getPendingWrites(state)),
      }
    },
  }
}

/**
 * A chapter's annotations, from the offline copies, with the unconfirmed writes applied. The service's
 * lists update the copies. `place` must be memoised.
 */
export function useAnnotationsInChapter(place: ChapterPlace) {
  const chapterLoad = useChapterLoad(place)
  return {
    bookmarks: useChapterList('bookmarks', place, chapterLoad),
    highlights: useChapterList('highlights', place, chapterLoad),
    notes: useChapterList('notes', place, chapterLoad),
  }
}
