import { action } from '@/core/actions'
import type { AppThunk } from '@/core/thunkUtils'
import { log } from '@/core/utils/log'
import { setBibleDefaults } from '@/features/bible/bibleDefaultsActions'
import { chat } from '@/platform/chat/chat'
import { resetQueries } from '@/services/queryCache'
import { clearApiToken } from '@/store/shared/apiToken'
import { deleteBooksCache } from '@/store/shared/jsonCaches'
import { getDataOwnerId } from '@/store/shared/selectors'

// If this fails, no harm is done: without a stored user the token is never read.
export const forgetToken = () =>
  clearApiToken().catch((error: unknown) => log('Token not removed', error))

/**
 * Signs out and deletes all the user's data except their downloads: in the store at once, on the
 * device by the time the promise resolves. Never rejects.
 */
export const logout = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  dispatch(action('DOWNLOAD_AUDIO_DROPPED', { queue: getState().audioDownloads.audioQueue }))
  // Also stops playback: the player watches the store. Importing it would enlarge the first script.
  dispatch(action('LOG_OUT'))
  dispatch(resetQueries())
  chat.resetUser()
  await Promise.all([forgetToken(), deleteBooksCache()])
}

/** Signs out on the landing screen, which fetches the default Bibles only when it opens. */
export const dropStoredUser = (): AppThunk<Promise<void>> => (dispatch) => {
  const done = dispatch(logout())
  void dispatch(setBibleDefaults(false))
  return done
}

/** Continues as a guest. A stored user who was not confirmed is signed out first. */
export const setUnregisteredUser = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const hasOwner = getDataOwnerId(getState()) !== undefined
  const dropping = hasOwner && dispatch(dropStoredUser())
  dispatch(action('USER_UNREGISTERED'))
  await dropping
}

/**
 * Lets somebody who opens a link into the app, as a guest if need be. False for a user whose token
 * has expired: as a guest they would lose their data, so they have to choose.
 */
export const enterByLink = (): AppThunk<boolean> => (dispatch, getState) => {
  if (getState().session.expiredUserId !== undefined) return false
  dispatch(action('HANDLE_DEEP_LINK_USER'))
  return true
}
