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

/**
 * Fetches a chapter's lists when it opens and whenever the app comes to the front, since another device
 * may have been used meanwhile. Retries after any failure except a refused token.
 */
function useChapterLoad(place: ChapterPlace) {
  const dispatch = useAppDispatch()
  const userId = useAppSelector(getUserId)
  const { isConnected } = useHasConnection()
  // A new object for each time that the app comes to the front.
  const [visit, setVisit] = useState({})
  const [loaded, setLoaded] = useState<{
    place: ChapterPlace
    visit: object
    kinds: AnnotationKind[]
  }>()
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

  useEffect(() => appState.subscribe((status) => status === 'active' && setVisit({})), [])

  useEffect(() => {
    if (!isConnected || userId === undefined || !place.bibleId) return
    let isOpen = true
    async function loadAndRetry() {
      const outcomes = await Promise.all(annotationKinds.map(load))
      if (!isOpen) return
      // Once for all three, since it renders the whole page.
      const kinds = annotationKinds.filter((_, index) => outcomes[index]?.ok)
      setLoaded({ place, visit, kinds })
      const isRefused = outcomes.some((outcome) => !outcome.ok && isTokenRefused(outcome.error))
      if (isRefused || outcomes.every(({ ok }) => ok)) clearInterval(retry)
    }
    const retry = setInterval(() => void loadAndRetry(), DEFAULT_RETRY_DURATION)
    void loadAndRetry()
    return () => {
      isOpen = false
      clearInterval(retry)
      requests.current = new Map()
    }
  }, [isConnected, userId, place, visit, load])

  const isCurrent = loaded?.place === place && loaded.visit === visit
  return { loadedKinds: isCurrent ? loaded.kinds : [], load }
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
  // A note is opened with its text, which another device may have changed since the copy was fetched.
  const isCopyEnough = useAppSelector(
    (state) => kind !== 'notes' && Boolean(state.annotationSync.freshCopies[kind]),
  )
  const isKnown = isLoaded || isCopyEnough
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
