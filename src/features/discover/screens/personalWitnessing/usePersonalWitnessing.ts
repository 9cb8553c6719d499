/*
 * Loads the courses when the page opens, and again after a retry or a saved mark. The watched
 * flags are not changed locally: a successful mark triggers a full reload, so the list shows what
 * the service has stored.
 */
import { useCallback, useEffect, useRef, useState } from 'react'

import { showUnreportedFailure } from '@/components/failures/showUnreportedFailure'
import { toFailure } from '@/core/failure'
import type { PersonalWitnessingItem } from '@/core/records/film'
import { useOnRetry } from '@/store/shared/hooks/useOnRetry'
import { getUserId } from '@/store/shared/selectors'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

type Courses = PersonalWitnessingItem[] | 'loading' | 'failed'

/** The courses live only as long as their page; the service keeps the watched marks. */
export function usePersonalWitnessing() {
  const dispatch = useAppDispatch()
  const userId = useAppSelector(getUserId)
  const [courses, setCourses] = useState<Courses>('loading')
  // Numbers the requests, so a late reply cannot overwrite a newer one. If request 2 starts before
  // request 1 settles, reply 1 finds 2 here and is dropped.
  const latestRequest = useRef(0)

  const load = useCallback(() => {
    const request = ++latestRequest.current
    const settle = (result: Courses) => request === latestRequest.current && setCourses(result)
    // The courses exist only in English.
    dispatch((_, _getState, api) => api.personalWitnessing({ languageCode: 'en' })).then(
      ({ data }) => settle(data),
      () => settle('failed'),
    )
  }, [dispatch])

  function reload() {
    setCourses('loading')
    load()
  }

  // The first load needs no `setCourses`, as the state starts out as "loading".
  useEffect(load, [load])
  useOnRetry(() => courses === 'failed' && reload())

  // Does nothing for a guest. A failed mark is reported and leaves the list as it is.
  function setWatched(contentId: number) {
    if (userId === undefined) return
    dispatch((_, _getState, api) => api.personalWitnessingWatched({ contentId })).then(
      reload,
      (error: unknown) => showUnreportedFailure(toFailure(error)),
    )
  }

  return { courses, setWatched }
}
