/*
 * Reads the catalogue and a language's Bibles from the store and leaves their loading to
 * `useLoadWhenDue`. That hook gets a selector for the load state and an action creator, and
 * returns the flags passed on here. The selection of default Bibles loads nothing and works on the
 * list it is given.
 */
import { useCallback, useMemo } from 'react'

import { languageDefaultBibles } from '@/core/bibleLists'
import { getBibles, getLanguageBibles } from '@/features/bible/bibleActions'
import { getCatalogueBibles } from '@/features/bible/bibleSelectors'
import type { RootState } from '@/store/rootState'
import { useLoadWhenDue } from '@/store/shared/hooks/useLoadWhenDue'
import { useAppSelector } from '@/store/shared/storeHooks'

const getCatalogueState = (state: RootState) => state.bibles.bibles.state

/** The whole catalogue, in the platform's order. */
export function useGetAllBibles() {
  const allBibles = useAppSelector(getCatalogueBibles)
  const { isLoading, hasFailed } = useLoadWhenDue(getCatalogueState, getBibles)
  return { allBibles, allBiblesLoading: isLoading, hasFailed }
}

export function useGetLanguageBibles(languageCode: string | undefined) {
  // Shared by the load state and the list below, so both come from the same language's entry.
  const selectEntry = useCallback(
    ({ bibles }: RootState) => (languageCode ? bibles.languageBibles[languageCode] : undefined),
    [languageCode],
  )
  const selectState = useCallback((state: RootState) => selectEntry(state)?.state, [selectEntry])
  // Undefined without a language code, so there is no request to make. Memoised so that the
  // function changes with the code and not on each render.
  const load = useMemo(
    () => (languageCode ? () => getLanguageBibles({ languageCode }) : undefined),
    [languageCode],
  )

  const languageBibles = useAppSelector((state) => selectEntry(state)?.bibles)
  const { isLoading, hasFailed } = useLoadWhenDue(selectState, load)
  return { languageBibles, languageBiblesLoading: isLoading, hasFailed }
}

/** Of the given Bibles, the interface language's defaults, in their order of preference. */
export function useGetDefaultLanguageBibles<Item extends { id: string }>(
  bibles: Item[] | undefined,
) {
  const locale = useAppSelector((state) => state.settings.displayLanguageLocale)
  // Follows the order of the defaults, not that of `bibles`. The empty array makes `flatMap` skip
  // a default that is not found.
  return useMemo(
    () =>
      (languageDefaultBibles[locale] ?? []).flatMap(
        (defaultId) => bibles?.find(({ id }) => id === defaultId) ?? [],
      ),
    [bibles, locale],
  )
}
