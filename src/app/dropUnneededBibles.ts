import { action } from '@/core/actions'
import { isLoadDue } from '@/core/loadState'
import type { AppThunk } from '@/core/thunkUtils'
import type { RootState } from '@/store/rootState'
import { getLanguage, getUserDownloads } from '@/store/shared/selectors'

/** The Bibles that a screen may show without a connection, if only by their name. */
function getNeededIds(state: RootState) {
  const { films, playlists, plans, bookmarks, highlights, notes } = state
  const { user, detail, recentVersions, bibles } = state.bibles
  const days = [...plans.USER.plans, ...plans.FEATURED.plans].flatMap((plan) => plan.days)
  const lists = [
    ...playlists.USER.playlists,
    ...playlists.FEATURED.playlists,
    ...days.map(({ playlist }) => playlist),
  ]
  const records = [
    user,
    detail,
    detail.fallback,
    ...lists.flatMap(({ items }) => items),
    ...bookmarks.offlineBookmarks,
    ...highlights.offlineHighlights,
    ...notes.offlineNotes,
  ]
  return new Set([
    ...records.map((record) => record?.bibleId),
    user.displayLanguageDefaultBible,
    films.defaultVideoBibleId,
    films.gospelFilmBibleId,
    ...recentVersions,
    ...bibles.sortOrder,
    ...Object.keys(getUserDownloads(state)),
  ])
}

/**
 * Removes Bibles and languages' lists of Bibles from the store. Otherwise everything that was ever opened
 * would stay in the stored state, which is read before the first screen. Only records that are due for a
 * reload are removed, so nothing is fetched more often than before.
 */
export const dropUnneededBibles = (): AppThunk => (dispatch, getState) => {
  const state = getState()
  const needed = getNeededIds(state)
  const { bibles, languageBibles } = state.bibles
  const ids = Object.keys(bibles.byId).filter(
    (id) => !needed.has(id) && isLoadDue(bibles.byId[id]?.state),
  )
  const languageCodes = Object.keys(languageBibles).filter((code) => {
    const list = languageBibles[code]
    // A Bible that was chosen from a list may be stored only in that list.
    const isNeeded = list?.bibles.some(({ id }) => needed.has(id))
    return code !== getLanguage(state).locale2T && !isNeeded && isLoadDue(list?.state)
  })
  if (ids.length + languageCodes.length > 0) {
    dispatch(action('BIBLES_DROPPED', { ids, languageCodes }))
  }
}
