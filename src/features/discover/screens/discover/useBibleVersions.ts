import { useMemo } from 'react'

import { getMappedBibles, isBibleListed } from '@/components/rows/catalogueRows'
import {
  useGetDefaultLanguageBibles,
  useGetLanguageBibles,
} from '@/features/catalogue/bibles/bibleListHooks'
import type { RootState } from '@/store/rootState'
import { useGetDisplayLanguage } from '@/store/shared/hooks/useGetDisplayLanguage'
import { getLanguage } from '@/store/shared/selectors'

export const SHOWN_BIBLES = 2

export function getHasBibleVersions(state: RootState) {
  const { locale2T } = getLanguage(state)
  const entry = locale2T ? state.bibles.languageBibles[locale2T] : undefined
  return !!entry?.bibles.some(isBibleListed)
}

/** The default Bibles of the interface language or, if it has none, its first ones. */
export function useBibleVersions() {
  const { locale2T } = useGetDisplayLanguage()
  const { languageBibles, languageBiblesLoading, ...failure } = useGetLanguageBibles(locale2T)
  const offered = useMemo(() => getMappedBibles(languageBibles ?? []), [languageBibles])
  const defaults = useGetDefaultLanguageBibles(offered)
  const bibles = defaults.length > 0 ? defaults : offered.slice(0, SHOWN_BIBLES)
  return { bibles, isLoading: languageBiblesLoading, ...failure }
}
