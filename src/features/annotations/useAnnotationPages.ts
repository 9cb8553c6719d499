import { useCallback, useEffect, useMemo, useRef, useState } from 'react'

import { ANNOTATIONS_PER_PAGE } from '@/core/constants'
import type { AnnotationKind, AnnotationOf } from '@/core/records/annotation'
import type { ThunkContext } from '@/core/thunkUtils'
import { withTimeout } from '@/core/utils/withTimeout'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { useIsSlow } from '@/store/shared/hooks/useIsSlow'
import { type PageRequest, usePagedList } from '@/store/shared/hooks/usePagedList'
import { getUserId } from '@/store/shared/selectors'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

import { useWithWrites } from './useWithWrites'
import { sortForList, uniqueById } from './annotationRecords'
import { getColors } from './highlights/highlightActions'
import { getColorFilter } from './highlights/highlightColors'
import { getOfflineCopy, getWholeCopy, loadOfflineCopy } from './offlineCopies'

/** With hundreds of annotations, a fresh copy takes longer than anybody waits for a press on "play". */
const REFRESH_TIMEOUT = 2000

interface Options {
  /** The screen filters by text, so records on pages that are not loaded yet are needed too. */
  isSearching?: boolean
  /** The service filters highlights by `color` and `query`. */
  color?: string
  query?: string
}

async function getHighlightParams(color: string, query: string, context: ThunkContext) {
  const colors = color && { color: getColorFilter(color, await getColors(context)) }
  return { preferColor: 'hex', sortBy: 'id', sortDir: 'desc', query, ...colors }
}

const keepAll = <Entry>(records: Entry[]) => records

/**
 * All the user's annotations of one kind: page by page from the service, or from the offline copy
 * when the service is slow or cannot be reached.
 */
export function useAnnotationPages<Kind extends AnnotationKind>(
  kind: Kind,
  { isSearching = false, color = '', query = '' }: Options = {},
) {
  const dispatch = useAppDispatch()
  const userId = useAppSelector(getUserId)
  const { isConnected } = useHasConnection()
  const copy = useAppSelector((state) => getOfflineCopy(state, kind))
  const hasWholeCopy = useAppSelector((state) => state[kind].hasWholeCopy ?? false)

  const request = useMemo((): PageRequest<AnnotationOf<Kind>> | undefined => {
    if (!isConnected || userId === undefined) return undefined
    return (page) => (dispatch, getState, api) => ({
      async unwrap() {
        const context = { dispatch, getState, api }
        const filter = kind === 'highlights' && (await getHighlightParams(color, query, context))
        return api.annotationsGet(kind, userId, { page, limit: ANNOTATIONS_PER_PAGE, ...filter })
      },
    })
  }, [isConnected, userId, kind, color, query])
  const { rows: loaded, ...pages } = usePagedList(request, keepAll<AnnotationOf<Kind>>)

  const hasNoPage = pages.hasFailed && loaded.length === 0
  const isSlow = useIsSlow(pages.isLoading)
  const needsCopy = !isConnected || hasNoPage || isSlow
  // Once shown, the copy stays: removing it would make the list jump.
  const [hasShownCopy, setHasShownCopy] = useState(needsCopy)
  if (needsCopy && !hasShownCopy) setHasShownCopy(true)
  // With all pages loaded it is not needed, and may contain what another device has deleted.
  const usesCopy = needsCopy || ((hasShownCopy || isSearching) && pages.hasMore)
  const known = useMemo(
    () => uniqueById(usesCopy ? [...loaded, ...copy] : loaded),
    [usesCopy, loaded, copy],
  )
  const written = useWithWrites(kind, known)
  const records = useMemo(() => sortForList(kind, written), [written, kind])
  const hasAll = usesCopy && hasWholeCopy

  // Another device may have added to them since the copy was made. It is fetched once, and again after a
  // refresh or a lost connection.
  const freshCopy = useRef<Promise<void>>(undefined)
  const refreshCopy = useCallback(
    () => (freshCopy.current ??= dispatch(loadOfflineCopy(kind))),
    [dispatch, kind],
  )
  const searchesCopy = isSearching && pages.hasMore
  useEffect(() => {
    if (!isConnected) freshCopy.current = undefined
    else if (searchesCopy) void refreshCopy()
  }, [isConnected, searchesCopy, refreshCopy])

  return {
    ...pages,
    records,
    isLoading: pages.isLoading && !(hasShownCopy && copy.length > 0),
    // Offline, an empty copy that was never completed does not mean that there are no annotations.
    hasFailed: isConnected ? pages.hasFailed : !hasWholeCopy && copy.length === 0,
    refresh() {
      setHasShownCopy(false)
      freshCopy.current = undefined
      pages.refresh()
    },
    fetchNextPage: hasNoPage || hasAll ? undefined : pages.fetchNextPage,
    /** Includes the pages that are not loaded yet; undefined if they cannot be fetched. */
    async getAll() {
      if ((needsCopy && hasWholeCopy) || !pages.hasMore) return records
      await withTimeout(refreshCopy(), REFRESH_TIMEOUT).catch(() => undefined)
      const whole = await dispatch(getWholeCopy(kind))
      return whole && sortForList(kind, uniqueById([...records, ...whole]))
    },
  }
}

export type AnnotationPages = ReturnType<typeof useAnnotationPages>
