import { createSelector } from '@reduxjs/toolkit'

import { translationInfo } from '@/i18n/translationInfo'
import type { RootState } from '@/store/rootState'

export const getUser = (state: RootState) => state.session.user

export const getUserId = (state: RootState) => state.session.user.id

/** The online test of every thunk that can work offline. */
export const getIsConnected = ({ network }: RootState) =>
  network.isConnected && network.isInternetReachable

/** The interface language; the record stays the same one until the language changes. */
export const getLanguage = createSelector(
  (state: RootState) => state.settings.displayLanguage6391,
  (state: RootState) => state.settings.displayLanguageName,
  (locale, localeName) => {
    const { iso6392T, jesusFilmId, isRTL = false } = translationInfo[locale]
    return { locale, locale2T: iso6392T, jesusFilmId, localeName, isRTL }
  },
)

export const getBibles = (state: RootState) => state.bibles.bibles.byId
