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

export const getHasBibleVersions = (state: RootState) =>
  !!state.bibles.languageBibles[getLanguage(state).locale2T ?? '']?.bibles.some(isBibleListed)

/** The default Bibles of the interface language or, if it has none, its first ones. */
export function useBibleVersions() {
  const { locale2T } = useGetDisplayLanguage()
  const { languageBibles, languageBiblesLoading, hasFailed } = useGetLanguageBibles(locale2T)
  const offered = useMemo(() => getMappedBibles(languageBibles ?? []), [languageBibles])
  const defaults = useGetDefaultLanguageBibles(offered)
  const bibles = defaults.length > 0 ? defaults : offered.slice(0, SHOWN_BIBLES)
  return { bibles, isLoading: languageBiblesLoading, hasFailed }
}
