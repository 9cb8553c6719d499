import { registerDialog } from '@/core/dialog'
import { delay } from '@/core/utils/delay'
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

it('sends only what has changed, leaving empty profile values out', async () => {
  const profile = { address1: '1 Main St', city: 'Springfield' }
  const { dispatch, getState } = createTestStore({ user: { ...ann, profile } })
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
    profile: { address1: '1 Main St', countryId: 'GB' },
  })
})

it('shows offline edits at once and later sends each of them', async () => {
  const store = createTestStore({ user: ann, online: false })
  const edits = [{ profile: { city: 'Bonn' } }, { firstName: 'Anne', profile: { zip: '53111' } }]
  for (const edit of edits) await store.dispatch(updateUser(edit))
  expect(store.getState().session.user).toMatchObject({
    firstName: 'Anne',
    profile: { city: 'Bonn', zip: '53111' },
  })
  expect(await services.requests('users')).toEqual([])

  setOnline(store, true)
  expect(await store.dispatch(validateUserToken(ann.apiToken))).toMatchObject({ ok: true })
  expect(store.getState().session.user).toMatchObject({
    firstName: 'Anne',
    lastName: 'Lee',
    profile: { address1: '1 Main St', city: 'Bonn', zip: '53111' },
  })
  await store.dispatch(executeQueue())
  expect(await services.requests('users/1001')).toMatchObject([
    { status: 200, body: { profile: { city: 'Bonn' } } },
    { status: 200, body: { first_name: 'Anne', profile: { zip: '53111' } } },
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
  // Without a response, the connection is checked first.
  while (show.mock.calls.length === 0) await delay(5)
  expect(show.mock.calls).toEqual([[{ supportingText: expect.stringContaining(text) }]])
})

it("sends a user's usage record, but not a guest's", async () => {
  const record = { origin: 'Share Button', country: 'US', language: 'English' }
  await createTestStore({ user: guest }).dispatch(userTrackTunk(record))
  await createTestStore({ user: ann }).dispatch(userTrackTunk(record))
  expect(await services.requests('user_track')).toMatchObject([{ status: 200, body: record }])
})
