import { useCallback, useEffect, useMemo, useState } from 'react'

import type { AppThunk } from '@/core/thunkUtils'
import { debounce } from '@/core/utils/debounce'
import type { ApiListResponse } from '@/services/requests'
import { useAppDimensions } from '@/theme/useAppDimensions'

import { useAppDispatch } from '../storeHooks'
import { useOnRetry } from './useOnRetry'

const NEXT_PAGE_WAIT = 1000
/** The minimum height of a row in a paged list. */
const MIN_ROW_HEIGHT = 72

/** Requests a page, in the form that a cached query's `endpoint.initiate` has. */
export type PageRequest<Item> = (
  page: number,
) => AppThunk<{ unwrap(): Promise<ApiListResponse<Item>> }>

interface Pages<Item> {
  request: PageRequest<Item> | undefined
  records: Item[]
  /** The last page received. */
  page: number
  totalRecords?: number
  hasMore: boolean
  isNextRequested: boolean
  hasFailed: boolean
  /** What stays on screen while the list is fetched again, up to page `until`. */
  stale?: { records: Item[]; until: number; wasPulled: boolean }
}

const noPages = <Item>(request: Pages<Item>['request']): Pages<Item> => ({
  request,
  records: [],
  page: 0,
  hasMore: request !== undefined,
  isNextRequested: true,
  hasFailed: false,
})

function append<Item>(pages: Pages<Item>, { data, meta }: ApiListResponse<Item>): Pages<Item> {
  const page = pages.page + 1
  const lastPage = meta.pagination.lastPage ?? meta.pagination.totalPages
  const hasMore = lastPage === undefined ? data.length > 0 : page < lastPage
  const stale = hasMore && pages.stale && page < pages.stale.until ? pages.stale : undefined
  return {
    ...pages,
    records: [...pages.records, ...data],
    page,
    totalRecords: meta.pagination.total,
    hasMore,
    isNextRequested: stale !== undefined,
    stale,
  }
}

function restart<Item>(pages: Pages<Item>, wasPulled: boolean): Pages<Item> {
  if (!pages.request) return pages
  const { records, until } = pages.stale ?? { records: pages.records, until: pages.page }
  return { ...noPages(pages.request), stale: { records, until: wasPulled ? 1 : until, wasPulled } }
}

/**
 * One of the services' lists, page by page. Memoise both arguments: a new `request` resets the
 * list, and without one there is no list. `toRows` may drop records; further pages are then fetched
 * until its rows fill the window, since a list that cannot scroll never reaches its end.
 */
export function usePagedList<Item, Row>(
  request: PageRequest<Item> | undefined,
  toRows: (records: Item[]) => Row[],
) {
  const dispatch = useAppDispatch()
  const { height } = useAppDimensions()
  const [previous, setPages] = useState(() => noPages(request))
  const pages = previous.request === request ? previous : noPages(request)
  if (pages !== previous) setPages(pages)

  const { page, totalRecords, hasMore, isNextRequested, hasFailed, stale } = pages
  const { records } = stale ?? pages
  const rows = useMemo(() => toRows(records), [records, toRows])
  const isShort = rows.length * MIN_ROW_HEIGHT < height
  const isFetching = hasMore && !hasFailed && (isNextRequested || isShort)

  useEffect(() => {
    if (!request || !isFetching) return
    let isWanted = true
    const update = (change: (pages: Pages<Item>) => Pages<Item>) => {
      if (isWanted) setPages((now) => (now.request === request ? change(now) : now))
    }
    dispatch(request(page + 1))
      .unwrap()
      .then(
        (response) => update((now) => append(now, response)),
        () => update((now) => ({ ...now, hasFailed: true })),
      )
    return () => {
      isWanted = false
    }
  }, [dispatch, request, page, isFetching, stale])

  const requestNext = useCallback(
    () =>
      setPages((now) => (now.hasMore ? { ...now, isNextRequested: true, hasFailed: false } : now)),
    [],
  )
  const fetchNextPage = useMemo(
    () => debounce(requestNext, NEXT_PAGE_WAIT, { leading: true }),
    [requestNext],
  )
  useEffect(() => fetchNextPage.cancel, [fetchNextPage, request])
  useOnRetry(() => hasFailed && requestNext())

  // Pages whose records were all dropped leave nothing to show yet.
  const isLoading = isFetching && ((page === 0 && !stale) || rows.length === 0)
  return {
    rows,
    totalRecords,
    isLoading,
    isLoadingMore: isFetching && !isLoading && !stale,
    isRefreshing: isFetching && stale?.wasPulled === true,
    hasMore,
    hasFailed,
    fetchNextPage,
    /** Replaces the list by its first page. */
    refresh: () => setPages((now) => restart(now, true)),
    /** Fetches the loaded pages again, so that the user keeps their place. */
    reload: () => setPages((now) => restart(now, false)),
  }
}
