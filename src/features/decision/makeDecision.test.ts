import { action } from '@/core/actions'
import { auth } from '@/features/session/authActions'
import { logout } from '@/features/session/logoutActions'
import { executeQueue } from '@/store/shared/queueActions'
import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore, guest, sampleUsers } from '@dev/testing/testStore'

import { getDecision } from './decisionRecord'
import { adoptGuestDecision, makeDecision } from './makeDecision'

const services = setUpLocalServices()
const decision = { name: 'Ben', date: '03/04/2024' }

it('saves a decision in the account', async () => {
  const store = createTestStore({ user: sampleUsers.ben })
  expect(await store.dispatch(makeDecision(decision))).toBe('saved')

  const [request] = await services.requests('/users/')
  expect(request?.body).toMatchObject({
    profile: { decision_name: 'Ben', decision_date: '03/04/2024' },
  })
  expect(getDecision(store.getState())).toEqual(decision)
})

it.each([
  ['goes to an account without one', 'ben', 2, decision],
  ['gives way to that of an account', 'ann', 1, { name: 'Ann', date: '2023-12-25' }],
] as const)("a guest's decision %s", async (_, name, password, expected) => {
  const credentials = { email: sampleUsers[name].email, password: `sample-pass-${password}` }
  const { dispatch, getState } = createTestStore({ user: guest })
  await dispatch(makeDecision(decision))
  await dispatch(auth(credentials))
  await services.addRule({ path: '*/users/*', method: 'PUT', drop: true })
  dispatch(adoptGuestDecision())
  expect(getDecision(getState())).toEqual(expected)
  // The first attempt fails.
  await dispatch(executeQueue())
  await dispatch(executeQueue())
  expect(getState().queue.actions).toEqual([])

  await dispatch(logout())
  dispatch(action('USER_UNREGISTERED'))
  expect(getDecision(getState())).toEqual({ name: '', date: '' })
  await dispatch(auth(credentials))
  expect(getDecision(getState())).toEqual(expected)
})
