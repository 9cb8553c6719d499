import { useEffect, useEffectEvent, useLayoutEffect, useMemo } from 'react'

import {
  getMappedBookmarks,
  getMappedHighlights,
  getMappedNotes,
} from '@/components/rows/annotationRows'
import { getMappedPlans } from '@/components/rows/planRows'
import { getMappedPlaylists } from '@/components/rows/playlistRows'
import { DataRetrievalTypes } from '@/core/appTypes'
import type { AnnotationKind, AnnotationOf } from '@/core/records/annotation'
import { useWithWrites } from '@/features/annotations/useWithWrites'
import { sortForList, uniqueById } from '@/features/annotations/annotationRecords'
import { mapHighlightColors } from '@/features/annotations/highlights/highlightColors'
import { getOfflineCopy } from '@/features/annotations/offlineCopies'
import { useGetPlans } from '@/features/plans/planHooks'
import { isOwnOrStarted } from '@/features/plans/planSelectors'
import { getPlaylists } from '@/features/playlists/playlistActions'
import { useGetPlaylists } from '@/features/playlists/playlistHooks'
import { isInLibrary } from '@/features/playlists/playlistSelectors'
import { translateText } from '@/i18n/translate'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { useIsSlow } from '@/store/shared/hooks/useIsSlow'
import { useOnRetry } from '@/store/shared/hooks/useOnRetry'
import { getUserId } from '@/store/shared/selectors'
import { useAppSelector, useAppStore } from '@/store/shared/storeHooks'

import { searchLibrary } from '../../searchActions'
import { mergeById } from './mergeById'
import { useFreshCopies } from './useFreshCopies'
import { getSearchStatus, type SubmittedSearch } from './useSearch'

export type LibraryRow = ReturnType<typeof useLibrarySearch>['sections'][number]['data'][number]

/** The annotations that the service has found, and the device's copy, which may be older. */
function useAnnotations<Kind extends AnnotationKind>(kind: Kind, found: AnnotationOf<Kind>[]) {
  const copy = useAppSelector((state) => getOfflineCopy(state, kind))
  const known = useMemo(() => uniqueById([...found, ...copy]), [copy, found])
  const written = useWithWrites(kind, known)
  return useMemo(() => sortForList(kind, written), [kind, written])
}

/** The user's own records that the submitted text finds, on the device or at the service. */
export function useLibrarySearch(submitted: SubmittedSearch) {
  const { dispatch, getState } = useAppStore()
  const { isConnected } = useHasConnection()
  const found = useAppSelector(({ search }) => search.library)
  const userId = useAppSelector(getUserId)
  const { plans, isLoading: plansLoading } = useGetPlans('USER')
  const { playlists, isLoading: playlistsLoading } = useGetPlaylists('USER')
  const copies = useFreshCopies(submitted)
  const notes = useAnnotations('notes', found.notes)
  const highlights = useAnnotations('highlights', found.highlights)
  const bookmarks = useAnnotations('bookmarks', found.bookmarks)

  function search() {
    if (submitted && isConnected) void dispatch(searchLibrary(submitted.query))
  }
  // A layout effect, so that the results of the last search never show.
  const onSearchChange = useEffectEvent(search)
  useLayoutEffect(() => onSearchChange(), [submitted, isConnected])
  useOnRetry(() => getState().search.library.state.error && search())

  // Plans are reloaded whenever a screen opens.
  const needsPlaylists = submitted !== undefined && isConnected && userId !== undefined
  useEffect(() => {
    if (!needsPlaylists) return
    void dispatch(getPlaylists({ type: 'USER', retrievalType: DataRetrievalTypes.REFRESH }))
  }, [dispatch, needsPlaylists])

  const filterText = submitted?.query
  const sections = useMemo(() => {
    if (!filterText) return []
    const filter = { filterText }
    // Local records take precedence, since they include changes that the service does not have yet.
    // Only they have a `state`, and only they may belong to others.
    const ownPlans = mergeById(plans, found.plans).filter(
      (plan) => !('state' in plan) || isOwnOrStarted(plan, userId),
    )
    const ownPlaylists = mergeById(playlists, found.playlists).filter(
      (playlist) => !('state' in playlist) || isInLibrary(playlist, userId),
    )
    return [
      { title: translateText('plans'), data: getMappedPlans(ownPlans, filter) },
      { title: translateText('playlists'), data: getMappedPlaylists(ownPlaylists, filter) },
      { title: translateText('notes'), data: getMappedNotes(notes, filter) },
      {
        title: translateText('highlights'),
        data: getMappedHighlights(mapHighlightColors(highlights), filter),
      },
      { title: translateText('bookmarks'), data: getMappedBookmarks(bookmarks, filter) },
    ]
  }, [filterText, userId, found, plans, playlists, notes, highlights, bookmarks])

  const isEmpty = sections.every(({ data }) => data.length === 0)
  const isWaiting =
    submitted !== undefined && (found.state.loading || plansLoading || playlistsLoading)
  const isSlow = useIsSlow(isWaiting)
  const isLoading = isWaiting || copies.isLoading
  return {
    status: getSearchStatus(submitted, isWaiting && !isSlow, isLoading && isEmpty),
    hasFailed: Boolean(found.state.error) || copies.hasFailed,
    isLoadingMore: isLoading,
    sections,
  }
}
