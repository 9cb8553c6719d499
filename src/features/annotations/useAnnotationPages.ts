import { useMemo, useState } from 'react'

import { ANNOTATIONS_PER_PAGE } from '@/core/constants'
import type { AnnotationKind, AnnotationOf } from '@/core/records/annotation'
import type { ThunkContext } from '@/core/thunkUtils'
import { uniqueBy } from '@/core/utils/uniqueBy'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { type PageRequest, usePagedList } from '@/store/shared/hooks/usePagedList'
import { getUserId } from '@/store/shared/selectors'
import { useAppSelector } from '@/store/shared/storeHooks'

import { useWithWrites } from './annotationHooks'
import { compareAge } from './annotationLists'
import { getColors } from './highlights/highlightActions'
import { getColorFilter } from './highlights/highlightColors'
import { getOfflineCopy } from './offlineCopies'

interface Options {
  /** The screen filters by text, which should also find what is on pages not yet loaded. */
  isSearching?: boolean
  /** The service narrows highlights by these two. */
  color?: string
  query?: string
}

async function getHighlightParams(color: string, query: string, context: ThunkContext) {
  const colors = color && { color: getColorFilter(color, await getColors(context)) }
  return { preferColor: 'hex', sortBy: 'id', sortDir: 'asc', query, ...colors }
}

const asTheyAre = <Entry>(records: Entry[]) => records

/**
 * All the user's annotations of one kind: page by page from the service, or from the copy when
 * that cannot be reached. Notes come newest first, the others oldest first.
 */
export function useAnnotationPages<Kind extends AnnotationKind>(
  kind: Kind,
  { isSearching = false, color = '', query = '' }: Options = {},
) {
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
  const { rows: loaded, ...pages } = usePagedList(request, asTheyAre<AnnotationOf<Kind>>)

  const hasNoPage = pages.hasFailed && loaded.length === 0
  const needsCopy = !isConnected || hasNoPage
  // Once shown it stays, or whoever has scrolled through it would lose their place.
  const [hasShownCopy, setHasShownCopy] = useState(needsCopy)
  if (needsCopy && !hasShownCopy) setHasShownCopy(true)
  const usesCopy = hasShownCopy || isSearching
  const known = useMemo(
    () => uniqueBy(usesCopy ? [...loaded, ...copy] : loaded, ({ id }) => id),
    [usesCopy, loaded, copy],
  )
  const written = useWithWrites(kind, known)
  const records = useMemo(() => {
    const direction = kind === 'notes' ? -1 : 1
    return [...written].sort((one, other) => compareAge(one, other) * direction)
  }, [written, kind])

  return {
    ...pages,
    records,
    isLoading: pages.isLoading && !(hasShownCopy && copy.length > 0),
    // Without a connection, an empty copy that was never fetched says nothing.
    hasFailed: isConnected ? pages.hasFailed : !hasWholeCopy && copy.length === 0,
    fetchNextPage: hasNoPage || (usesCopy && hasWholeCopy) ? undefined : pages.fetchNextPage,
  }
}

export type AnnotationPages = ReturnType<typeof useAnnotationPages>
