import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore, sampleUsers } from '@dev/testing/testStore'

import { getDecision } from './decisionRecord'
import { makeDecision } from './makeDecision'

const services = setUpLocalServices()
const decision = { name: 'Ben', date: '03/04/2024' }

it.each([
  { firstName: 'Ben', lastName: 'Ode', name: 'Ben Ode' },
  { firstName: null, lastName: 'Ode', name: 'Ode' },
  { firstName: undefined, lastName: '', name: 'Benji' },
])('keeps the profile, and sends the name $name', async ({ name, ...parts }) => {
  const profile = { address1: '2 High St', city: 'Leeds' }
  const store = createTestStore({ user: { ...sampleUsers.ben, ...parts, name: 'Benji', profile } })

  expect(await store.dispatch(makeDecision(decision))).toBe('saved')

  expect(await services.requests('/users/')).toMatchObject([
    { body: { name, profile: { address_1: '2 High St', decision_date: '03/04/2024' } } },
  ])
  expect(store.getState().session.user.profile).toMatchObject({ city: 'Leeds' })
  expect(getDecision(store.getState())).toEqual(decision)
})
