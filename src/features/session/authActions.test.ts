import { action } from '@/core/actions'
import { registerDialog } from '@/core/dialog'
import type { PlayerTrack } from '@/core/records/player'
import type { AppThunk } from '@/core/thunkUtils'
import { resetCache } from '@/features/account/cacheActions'
import { loadChapterList, loadOfflineCopy } from '@/features/annotations/offlineCopies'
import { audioPlayer } from '@/features/player/audioPlayer'
import { connectPlayer } from '@/features/player/host/connectPlayer'
import { addTracks } from '@/features/player/playerActions'
import { files } from '@/platform/files/files'
import { network } from '@/platform/network/network'
import { secrets } from '@/platform/secrets/secrets'
import { clearApiToken, readApiToken, saveApiToken } from '@/store/shared/apiToken'
import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore, guest, sampleUsers, setOnline } from '@dev/testing/testStore'

import { auth, registerUser, UNSENT_CHANGES, validateUserToken } from './authActions'
import { logout, setUnregisteredUser } from './logoutActions'
import { checkStoredUser } from './startUpActions'
import { updateUser } from './userActions'

jest.mock('@/platform/audio/engine', () => jest.requireActual<object>('@dev/testing/fakeEngine'))

const services = setUpLocalServices()
const { ann, ben } = sampleUsers
const asAnn = { email: ann.email, password: 'sample-pass-1' }
const asBen = { email: ben.email, password: 'sample-pass-2' }
const track: PlayerTrack = {
  id: 'item-1',
  url: 'john.mp3',
  type: 'default',
  title: 'John 3',
  album: 'John',
  artist: 'King James Version',
  artwork: '',
  duration: 60,
  elapsedTime: 0,
}
const BOOKS_FILE = 'Tavora/json/books.json'

const show = jest.fn()
registerDialog({ show, hide: jest.fn() })

beforeEach(async () => {
  show.mockClear()
  await clearApiToken()
})
afterEach(() => {
  jest.useRealTimers()
  jest.restoreAllMocks()
})

describe('signing in', () => {
  it("sends only the credentials, and takes the provider's names where the account has none", async () => {
    const body = { id: 7, email: 'a@example.org', first_name: 'Anne', api_token: 'token-7' }
    await services.addRule({ path: '*/login', status: 200, body })
    const { dispatch, getState } = createTestStore()
    await dispatch(auth({ ...asAnn, name: 'Ann Lee', firstName: 'Ann', lastName: 'Lee' }))

    const [request] = await services.requests('login')
    expect(request?.body).toEqual({ email: ann.email, password: '***', project_id: '1' })
    expect(getState().session.user).toMatchObject({
      name: 'Ann Lee',
      firstName: 'Anne',
      lastName: 'Lee',
    })
    expect(await readApiToken(getState().session.user.id ?? 0)).toBe('token-7')
  })

  it('signs nobody in when the response has no user', async () => {
    await services.addRule({ path: '*/login', status: 200, body: {} })
    const { dispatch, getState } = createTestStore()
    expect(await dispatch(auth(asAnn))).toMatchObject({ ok: false })
    expect(getState().session.user).toEqual({})
  })

  it('does not announce a new account whose token could not be stored', async () => {
    const full = new DOMException('Disk full', 'QuotaExceededError')
    jest.spyOn(secrets, 'setItem').mockRejectedValueOnce(full)
    const { dispatch, getState } = createTestStore({ user: guest })
    const registering = registerUser({ email: 'dana@example.org', password: 'sample-pass-4' })
    // The exception's own code would pass for a status, whose failure the user has seen.
    expect(await dispatch(registering)).toEqual({ ok: false, error: { message: 'Disk full' } })
    expect(getState().session).toMatchObject({ user: guest, state: { registering: false } })
  })
})

describe('the start-up check', () => {
  const path = '*token/validate'
  const online = { isConnected: true, isInternetReachable: null }

  it.each([
    ['a valid token', undefined, true, ann.id],
    ['a refused token', { status: 401 }, false, undefined],
    ['a failing service', { status: 500 }, true, ann.id],
    ['a token called invalid', { status: 200, body: { valid: false } }, false, ann.id],
  ])('with %s', async (_, rule, mayEnter, userId) => {
    jest.spyOn(network, 'fetch').mockResolvedValue(online)
    if (rule) await services.addRule({ path, ...rule })
    const { dispatch, getState } = createTestStore({ user: ann })

    expect(await dispatch(checkStoredUser())).toBe(mayEnter)
    expect(await services.requests('validate')).toHaveLength(1)
    expect(getState().session.user.id).toBe(userId)
    expect(show).not.toHaveBeenCalled()
  })

  it('trusts the stored user when the device cannot tell whether it is online', async () => {
    jest.spyOn(network, 'fetch').mockRejectedValue(new Error('No network service'))
    expect(await createTestStore({ user: ann }).dispatch(checkStoredUser())).toBe(true)
    expect(await services.requests('validate')).toEqual([])
  })

  it('gives up on an unresponsive service after ten seconds', async () => {
    jest.useFakeTimers()
    jest.spyOn(network, 'fetch').mockResolvedValue(online)
    jest.spyOn(globalThis, 'fetch').mockReturnValue(new Promise(() => undefined))
    const { dispatch, getState } = createTestStore({ user: ann })

    const onEnd = jest.fn()
    const check = dispatch(checkStoredUser()).finally(onEnd)
    await jest.advanceTimersByTimeAsync(9900)
    expect(onEnd).not.toHaveBeenCalled()
    await jest.advanceTimersByTimeAsync(100)
    expect(await check).toBe(true)
    expect(getState().session.user).toEqual(ann)
  })
})

describe("a user's data", () => {
  let disconnectPlayer: (() => void) | undefined
  afterEach(() => disconnectPlayer?.())

  /** Ann, with something in every place that holds a user's data. */
  async function startAsAnn() {
    const store = createTestStore()
    const { dispatch } = store
    disconnectPlayer = connectPlayer(store)
    await dispatch(auth(asAnn))
    const chapter = { bibleId: 'ENGJXR', bookId: 'JHN', chapter: 3 }
    await dispatch(loadChapterList('notes', chapter))
    await dispatch(addTracks({ tracks: [track] }))
    await files.writeText(BOOKS_FILE, '{}')
    setOnline(store, false)
    await dispatch(updateUser({ firstName: 'Anne' }))

    const findThings = async () => {
      const { notes, queue, player } = store.getState()
      return {
        notes: notes.offlineNotes.length > 0,
        queue: queue.actions.length > 0,
        player: player.queue.length > 0,
        sound: audioPlayer.getTrack() !== undefined,
        booksFile: await files.exists(BOOKS_FILE),
      }
    }
    expect(Object.values(await findThings())).not.toContain(false)
    return { ...store, findThings }
  }

  const afterExpiry =
    (next: AppThunk<Promise<unknown>>): AppThunk<Promise<unknown>> =>
    async (dispatch) => {
      await services.expireTokens(ann.id)
      await dispatch(validateUserToken(ann.apiToken))
      return dispatch(next)
    }

  const onceNothingWaits =
    (signIn: ReturnType<typeof auth>): AppThunk<Promise<unknown>> =>
    async (dispatch) => {
      expect(await dispatch(signIn)).toMatchObject({ error: { message: UNSENT_CHANGES } })
      dispatch(action('DROP_QUEUED_ACTIONS', { filterValue: 'user-' }))
      return dispatch(signIn)
    }

  it.each<[string, AppThunk<Promise<unknown>>, object, string]>([
    ['sign-out', logout(), {}, ''],
    ['a refused token and a guest', afterExpiry(setUnregisteredUser()), guest, ''],
    [
      'a refused token and another user',
      afterExpiry(onceNothingWaits(auth(asBen))),
      expect.objectContaining(ben),
      String(ben.id),
    ],
    ['going on as a guest', setUnregisteredUser(), guest, ''],
    [
      "another user's sign-in",
      onceNothingWaits(auth(asBen)),
      expect.objectContaining(ben),
      String(ben.id),
    ],
  ])('is gone after %s', async (_, operation, user, downloadsUser) => {
    const { dispatch, getState, findThings } = await startAsAnn()
    await dispatch(operation)

    expect(Object.entries(await findThings()).filter(([, isLeft]) => isLeft)).toEqual([])
    expect(getState().session.user).toEqual(user)
    expect(getState().downloads.currentUserId).toBe(downloadsUser)
    const { id = ann.id, apiToken = '' } = getState().session.user
    expect(await readApiToken(id)).toBe(apiToken)
  })

  it('stays when the same user signs in again', async () => {
    const { dispatch, findThings } = await startAsAnn()
    await dispatch(auth(asAnn))
    expect(Object.values(await findThings())).not.toContain(false)
  })

  it('is gone after the cache is cleared, and the user stays', async () => {
    const { dispatch, getState, findThings } = await startAsAnn()
    await dispatch(resetCache())

    expect(await findThings()).toMatchObject({ notes: false, sound: false, booksFile: false })
    expect(getState().session.user.id).toBe(ann.id)
    expect(await readApiToken(ann.id)).toBe(ann.apiToken)
  })

  it('does not come back with a response that was in flight at sign-out', async () => {
    const { dispatch, getState } = createTestStore({ user: ann })
    const responses = [
      dispatch(loadOfflineCopy('bookmarks')),
      dispatch(validateUserToken(ann.apiToken)),
    ]
    await dispatch(logout())
    await Promise.all(responses)

    expect(await services.requests('bookmarks')).toMatchObject([{ status: 200 }])
    expect(getState()).toMatchObject({ bookmarks: { offlineBookmarks: [] } })
    expect(getState().session.user).toEqual({})
    expect(await readApiToken(ann.id)).toBe('')
  })

  it('outlasts the late refusal of a token that is no longer theirs', async () => {
    await services.addRule({ path: '*token/validate', delay_ms: 300, status: 401 })
    const { dispatch, getState } = createTestStore({ user: ann })
    const check = dispatch(validateUserToken(ann.apiToken))
    await dispatch(logout())
    await dispatch(auth(asBen))
    await check

    expect(getState().session.user.id).toBe(ben.id)
    expect(await readApiToken(ben.id)).toBe(ben.apiToken)
  })

  it('is cleared even when the device fails to delete the token', async () => {
    await saveApiToken(ann.apiToken, ann.id)
    jest.spyOn(secrets, 'removeItem').mockRejectedValue(new Error('Locked'))
    const { dispatch, getState } = createTestStore({ user: ann })
    await dispatch(logout())
    expect(getState().session.user).toEqual({})
  })
})
