import { registerDialog } from '@/core/dialog'
import { requestPasswordEmail } from '@/features/account/signIn/requestPasswordEmail'
import { executeQueue } from '@/store/shared/queueActions'
import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore, guest, sampleUsers, setOnline } from '@dev/testing/testStore'

import { validateUserToken } from './authActions'
import { deleteUser, resetPassword, updateUser, userTrackTunk } from './userActions'

const services = setUpLocalServices()
const { ann } = sampleUsers

const show = jest.fn()
registerDialog({ show, hide: jest.fn() })
beforeEach(() => show.mockClear())

it("updates the session's user, leaving empty profile values out", async () => {
  const { dispatch, getState } = createTestStore({ user: ann })
  await dispatch(updateUser({ firstName: 'Anne', profile: { city: '', countryId: 'GB' } }))

  const [request] = await services.requests('users/1001')
  expect(request?.body).toEqual({
    project_id: '1',
    first_name: 'Anne',
    profile: { country_id: 'GB' },
  })
  expect(getState().session.user).toEqual({
    ...ann,
    firstName: 'Anne',
    profile: { countryId: 'GB' },
  })
})

it('shows an offline edit at once and later sends the last one, beside the restore id', async () => {
  const store = createTestStore({ user: ann, online: false })
  await store.dispatch(updateUser({ firstName: 'Annie' }))
  await store.dispatch(updateUser({ id: ann.id, freshchatRestoreId: 'r-1' }))
  await store.dispatch(updateUser({ firstName: 'Anne' }))
  expect(store.getState().session.user.firstName).toBe('Anne')
  expect(await services.requests('users')).toEqual([])

  setOnline(store, true)
  await store.dispatch(executeQueue())
  expect(await services.requests('users/1001')).toMatchObject([
    { status: 200, body: { freshchat_restore_id: 'r-1' } },
    { status: 200, body: { first_name: 'Anne' } },
  ])
  expect(store.getState().queue.actions).toEqual([])
})

it('shows what the service has once it refuses an offline edit', async () => {
  const store = createTestStore({ user: ann, online: false })
  await store.dispatch(updateUser({ firstName: 'Anne', profile: { city: 'Nowhere' } }))
  await services.addRule({ path: '*/users/1001', status: 422 })
  setOnline(store, true)
  await store.dispatch(executeQueue())
  expect(store.getState().session.user).toMatchObject({
    firstName: 'Ann',
    apiToken: ann.apiToken,
    profile: { city: 'Springfield' },
  })
})

it('keeps an offline edit over the older record that the token check returns', async () => {
  const store = createTestStore({ user: ann, online: false })
  await store.dispatch(updateUser({ firstName: 'Anne' }))
  setOnline(store, true)
  expect(await store.dispatch(validateUserToken(ann.apiToken))).toMatchObject({ ok: true })
  expect(store.getState().session.user).toMatchObject({ firstName: 'Anne', lastName: 'Lee' })
})

it('keeps an edit that was saved while the token check waited for its response', async () => {
  const { dispatch, getState } = createTestStore({ user: ann })
  const send = fetch
  jest.spyOn(globalThis, 'fetch').mockImplementationOnce(async (...request) => {
    const response = await send(...request)
    await dispatch(updateUser({ firstName: 'Anne' }))
    return response
  })
  expect(await dispatch(validateUserToken(ann.apiToken))).toMatchObject({ ok: true })
  expect(getState().session.user).toMatchObject({ firstName: 'Anne', apiToken: ann.apiToken })
})

it('changes the password, after which only the new one deletes the account', async () => {
  const { dispatch } = createTestStore({ user: ann })
  const [oldPassword, newPassword] = ['sample-pass-1', 'a-better-one']
  await dispatch(
    resetPassword({ email: ann.email, oldPassword, newPassword, confirmNewPassword: newPassword }),
  )

  expect(await dispatch(deleteUser({ password: oldPassword }))).toMatchObject({ ok: false })
  expect(await dispatch(deleteUser({ password: newPassword }))).toMatchObject({ ok: true })
})

it.each([
  ['a known address', ann.email, undefined, 'An email has been sent to ann@example.org.'],
  ['an unknown address', 'nobody@example.org', undefined, 'This email is not attached'],
  ['a failing service', ann.email, { status: 500 }, 'An unknown error'],
  ['no response', ann.email, { drop: true }, 'An unknown error'],
])('shows one accurate message about the password e-mail for %s', async (_, email, rule, text) => {
  if (rule) await services.addRule({ path: '*password/email', ...rule })
  await createTestStore().dispatch(requestPasswordEmail(email))
  expect(show.mock.calls).toEqual([[{ supportingText: expect.stringContaining(text) }]])
})

it("sends a user's usage record, but not a guest's", async () => {
  const record = { origin: 'Share Button', country: 'US', language: 'English' }
  await createTestStore({ user: guest }).dispatch(userTrackTunk(record))
  await createTestStore({ user: ann }).dispatch(userTrackTunk(record))
  expect(await services.requests('user_track')).toMatchObject([{ status: 200, body: record }])
})
