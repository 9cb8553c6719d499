/*
 * Gives components the catalogue and a language's Bibles, and loads them when needed. The list
 * hooks pass a selector for the load state and an action creator to `useListLoad`, which
 * dispatches the load, repeats a failed one and derives the flags. The lists themselves are read
 * from the store separately, so a stored list can be shown while it is being refreshed.
 */
import { useCallback, useEffect, useMemo } from 'react'

import { languageDefaultBibles } from '@/core/bibleLists'
import { isLoadDue, type LoadState } from '@/core/loadState'
import type { AppThunk } from '@/core/thunkUtils'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { useOnReconnect } from '@/store/shared/hooks/useOnReconnect'
import type { RootState } from '@/store/rootState'
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/shared/storeHooks'

import { getBibles, getLanguageBibles } from './bibleActions'
import { getCatalogueBibles } from './bibleSelectors'

const getCatalogueState = (state: RootState) => state.bibles.bibles.state

/** Runs `load` whenever it is due. Both arguments must be memoised. */
function useListLoad(
  selectState: (state: RootState) => LoadState | undefined,
  load: (() => AppThunk<unknown>) | undefined,
) {
  const dispatch = useAppDispatch()
  const store = useAppStore()
  const { isConnected } = useHasConnection()
  // Also a dependency of the effect below, so a change in the load state makes it check again
  // whether a load is due.
  const state = useAppSelector(selectState)

  useEffect(() => {
    // Asked of the store, since another hook may have begun the load after this one was drawn.
    if (load && isConnected && isLoadDue(selectState(store.getState()))) dispatch(load())
  }, [dispatch, store, selectState, load, isConnected, state])

  // Acts on a recorded error alone, and does not wait for the load to be due.
  const retry = () => {
    if (load && selectState(store.getState())?.error) dispatch(load())
  }
  useOnReconnect(retry)

  // Once `cacheUntil` is set, a list counts as held: a refresh then shows neither as loading nor,
  // if it fails, as a failure.
  const isHeld = Boolean(state?.cacheUntil)
  const hasFailed = !isHeld && Boolean(state?.error)
  return { isLoading: load !== undefined && isConnected && !isHeld && !hasFailed, hasFailed, retry }
}

/** The whole catalogue, in the platform's order. */
export function useGetAllBibles() {
  const allBibles = useAppSelector(getCatalogueBibles)
  const { isLoading, ...rest } = useListLoad(getCatalogueState, getBibles)
  return { allBibles, allBiblesLoading: isLoading, ...rest }
}

export function useGetLanguageBibles(languageCode: string | undefined) {
  // Memoised by language code, as `useListLoad` requires. A new function on each render would run
  // its effect each time.
  const selectEntry = useCallback(
    ({ bibles }: RootState) => (languageCode ? bibles.languageBibles[languageCode] : undefined),
    [languageCode],
  )
  const selectState = useCallback((state: RootState) => selectEntry(state)?.state, [selectEntry])
  // Without a language code there is nothing to load, and `isLoading` stays false.
  const load = useMemo(
    () => (languageCode ? () => getLanguageBibles({ languageCode }) : undefined),
    [languageCode],
  )

  const languageBibles = useAppSelector((state) => selectEntry(state)?.bibles)
  const { isLoading, ...rest } = useListLoad(selectState, load)
  return { languageBibles, languageBiblesLoading: isLoading, ...rest }
}

/** Of the given Bibles, the interface language's defaults, in their order of preference. */
export function useGetDefaultLanguageBibles<Item extends { id: string }>(
  bibles: Item[] | undefined,
) {
  const locale = useAppSelector((state) => state.settings.displayLanguageLocale)
  // A default that is not among the Bibles is left out: defaults A and B with the list B, C give
  // just B. An unknown locale, or no list yet, gives an empty array.
  return useMemo(
    () =>
      (languageDefaultBibles[locale] ?? []).flatMap(
        (defaultId) => bibles?.find(({ id }) => id === defaultId) ?? [],
      ),
    [bibles, locale],
  )
}
