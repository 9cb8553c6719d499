import { registerDialog } from '@/core/dialog'
import { delay } from '@/core/utils/delay'
import { requestPasswordEmail } from '@/features/account/signIn/requestPasswordEmail'
import { createApi } from '@/services/api'
import { executeQueue } from '@/store/shared/queueActions'
import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore, guest, sampleUsers, setOnline } from '@dev/testing/testStore'

import { applyChanges } from './applyChanges'
import { validateUserToken } from './authActions'
import { deleteUser, resetPassword, updateUser, userTrackTunk } from './userActions'

const services = setUpLocalServices()
const { ann, ben } = sampleUsers

const show = jest.fn()
registerDialog({ show, hide: jest.fn() })
beforeEach(() => show.mockClear())

it('leaves the rest of the record as another device and a change under way have made it', async () => {
  const { dispatch, getState } = createTestStore({ user: { ...ann, profile: { city: 'Old' } } })
  const tablet = createApi(() => ann.apiToken)
  const { user = ann } = await tablet.validateToken(ann)
  await tablet.userUpdate(ann.id, applyChanges(user, { profile: { city: 'Bonn', state: '' } }))
  await Promise.all([
    dispatch(updateUser({ firstName: 'Anne', profile: { countryId: 'DE' } })),
    dispatch(updateUser({ id: ann.id, freshchatRestoreId: 'r-1' })),
  ])

  await dispatch(validateUserToken(ann.apiToken))
  expect(getState().session.user).toMatchObject({
    ...ann,
    firstName: 'Anne',
    freshchatRestoreId: 'r-1',
  })
  expect(getState().session.user.profile).toEqual({
    address1: '1 Main St',
    city: 'Bonn',
    zip: '62701',
    countryId: 'DE',
    birthday: '1990-05-01 00:00:00',
    decisionName: 'Ann',
    decisionDate: '2023-12-25',
  })
})

it('clears nothing that the service leaves out of its response', async () => {
  const profile = { city: 'Bonn', zip: '53111' }
  const { dispatch } = createTestStore({ user: { ...ben, profile } })
  const user = { id: ben.id, name: null, email: 'benny@example.org' }
  await services.addRule({ path: '*/token/validate', body: { valid: true, user } })
  await dispatch(updateUser({ profile: { zip: '' } }))
  expect(await services.requests('users/1002')).toMatchObject([
    {
      body: {
        email: 'benny@example.org',
        name: 'Ben Ode',
        first_name: 'Ben',
        profile: { city: 'Bonn' },
      },
    },
  ])
})

it('keeps a change while the service still responds with the record from before it', async () => {
  const cleo = { id: 1003, email: 'cleo@example.org', name: 'Cleo', apiToken: 'sample-token-cleo' }
  const { dispatch } = createTestStore({ user: cleo })
  const user = { ...cleo, profile: { city: 'Old', zip: '53111' } }
  await services.addRule({ path: '*/token/validate', times: 0, body: { valid: true, user } })
  await dispatch(updateUser({ profile: { city: 'Bonn', zip: '' } }))
  await dispatch(updateUser({ firstName: 'Cleopatra' }))
  const [, second] = await services.requests('users/1003')
  expect(second?.body).toHaveProperty('first_name', 'Cleopatra')
  expect(second?.body).toHaveProperty('profile', { city: 'Bonn' })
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
