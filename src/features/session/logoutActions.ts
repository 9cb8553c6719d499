import { action } from '@/core/actions'
import type { AppThunk } from '@/core/thunkUtils'
import { log } from '@/core/utils/log'
import { setBibleDefaults } from '@/features/bible/bibleDefaultsActions'
import { chat } from '@/platform/chat/chat'
import { resetQueries } from '@/services/queryCache'
import { clearApiToken } from '@/store/shared/apiToken'
import { deleteBooksJsonStoredFile } from '@/store/shared/jsonCaches'
import { getDataOwnerId } from '@/store/shared/selectors'

// A leftover token is never read again: that requires a stored user.
export const forgetToken = () =>
  clearApiToken().catch((error: unknown) => log('Token not removed', error))

/**
 * Signs out and drops all that belongs to the user, except their downloads. The store is clean when
 * the dispatch returns, the device when the promise resolves. It never rejects.
 */
export const logout = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  dispatch(action('DOWNLOAD_AUDIO_DROPPED', { queue: getState().audioDownloads.audioQueue }))
  // This also stops playback: the player follows the store, which keeps it out of the first script.
  dispatch(action('LOG_OUT'))
  dispatch(resetQueries())
  chat.resetUser()
  await Promise.all([forgetToken(), deleteBooksJsonStoredFile()])
}

/** Signs out behind a landing screen that is already open and will not choose a Bible again. */
export const dropStoredUser = (): AppThunk<Promise<void>> => (dispatch) => {
  const done = dispatch(logout())
  void dispatch(setBibleDefaults(false))
  return done
}

/** Goes on as a guest, also in place of a stored user whose token could not be checked. */
export const setUnregisteredUser = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const hasOwner = getDataOwnerId(getState()) !== undefined
  const dropping = hasOwner && dispatch(dropStoredUser())
  dispatch(action('USER_UNREGISTERED'))
  await dropping
}

/**
 * A link makes a guest of whoever is not signed in. False for a user whose token has expired: as a
 * guest they would lose their data, so that choice is left to them.
 */
export const enterByLink = (): AppThunk<boolean> => (dispatch, getState) => {
  if (getState().session.expiredUserId !== undefined) return false
  dispatch(action('HANDLE_DEEP_LINK_USER'))
  return true
}
