import { createSelector } from '@reduxjs/toolkit'

import type { BibleDownloadState } from '@/core/records/download'
import { getOwn } from '@/core/utils/getOwn'
import { translationInfo } from '@/i18n/translationInfo'
import { isIOS } from '@/platform/os/os'
import type { RootState } from '@/store/rootState'

export const getUser = (state: RootState) => state.session.user

export const getUserId = (state: RootState) => state.session.user.id

/** Empty for a guest. */
export const getApiToken = (state: RootState) => getUser(state).apiToken ?? ''

/** False also before the user has chosen to stay a guest, and once their token has expired. */
export const getIsGuest = ({ session }: RootState) => session.user.isUnregistered ?? false

/** Whose data the store holds: the user's, also after their token has expired. */
export const getDataOwnerId = ({ session }: RootState) => session.user.id ?? session.expiredUserId

/** Only the active browser tab saves the state and runs the queues. On phones this is true. */
export const getIsActiveTab = ({ network }: RootState) => network.isActiveTab

/** For operations that fail without a signed-in user. */
export function requireUserId(state: RootState) {
  const id = getUserId(state)
  if (id === undefined) throw new Error('Nobody is signed in')
  return id
}

/**
 * For what is played, downloaded, loaded and offered. iOS learns whether the internet is reachable only
 * from a probe of the app service, which is late, and says nothing about other hosts.
 */
export const getHasConnection = ({ network }: RootState) =>
  network.isConnected && (isIOS || network.isInternetReachable)

/** For what is written to the app service: where this is false, the call joins the offline queue. */
export const getCanReachAppService = ({ network }: RootState) =>
  network.isConnected && network.isInternetReachable

/** The interface language; the object keeps its identity until the language changes. */
export const getLanguage = createSelector(
  (state: RootState) => state.settings.displayLanguage6391,
  (state: RootState) => state.settings.displayLanguageName,
  (locale, localeName) => {
    const { iso6392T, jesusFilmId, isRTL = false } = translationInfo[locale]
    return { locale, locale2T: iso6392T, jesusFilmId, localeName, isRTL }
  },
)

export const getBibles = (state: RootState) => state.bibles.bibles.byId

const NO_BIBLES: Record<string, BibleDownloadState> = {}

/** The current user's download records by Bible id. */
export const getUserDownloads = ({ downloads }: RootState) =>
  downloads.bibles[downloads.currentUserId] ?? NO_BIBLES

export const getBibleDownload = (state: RootState, bibleId: string | null | undefined) =>
  getOwn(getUserDownloads(state), bibleId)
