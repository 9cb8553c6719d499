import { action, type Action } from '@/core/actions'
import type { SocialProviderTypes } from '@/core/appTypes'
import { isLoadDue } from '@/core/loadState'
import type { User } from '@/core/records/user'

import { initialState, sessionReducer } from './sessionSlice'

const sessionAfter = (...actions: Action[]) => actions.reduce(sessionReducer, initialState)

const ann: User = {
  id: 1001,
  email: 'ann@example.org',
  name: 'Ann Lee',
  profile: { city: 'Leeds' },
}
const guest = { isUnregistered: true }
const error = { message: 'Down', code: 500 }
const signedIn = action('LOGIN_SUCCESS', { user: ann })
const refused = action('VALIDATE_TOKEN_FAILED', { error: { message: 'Expired', code: 401 } })

const account = (providerId: SocialProviderTypes) => ({
  providerId,
  providerUserId: `${providerId}-1`,
})
const linked = (providerId: SocialProviderTypes) =>
  action('ACCOUNTS_SUCCESS', { accounts: [account(providerId)], providerId })

it.each<[string, Action[], object]>([
  ['a link makes a guest of nobody', [action('HANDLE_DEEP_LINK_USER')], guest],
  ['a link leaves a user signed in', [signedIn, action('HANDLE_DEEP_LINK_USER')], ann],
  ['going on as a guest replaces the user', [signedIn, action('USER_UNREGISTERED')], guest],
  ['a refused token signs out', [signedIn, refused], {}],
  ['a failed token check does not', [signedIn, action('VALIDATE_TOKEN_FAILED', { error })], ann],
  [
    'an update replaces the fields it names',
    [signedIn, action('USER_SUCCESS', { user: { firstName: 'Anne', profile: { zip: '1' } } })],
    { ...ann, firstName: 'Anne', profile: { city: 'Leeds', zip: '1' } },
  ],
  ['a late update signs nobody in', [signedIn, refused, action('USER_SUCCESS', { user: ann })], {}],
])('%s', (_, actions, user) => {
  expect(sessionAfter(...actions).user).toEqual(user)
})

it('is busy while an operation runs', () => {
  const failed = [action('LOGIN_START'), action('LOGIN_FAILED', { error })]

  expect(sessionAfter(...failed, action('REGISTER_USER_START')).state).toEqual({
    ...initialState.state,
    registering: true,
  })
})

describe('linked accounts', () => {
  it('adds a link to the others and takes it out again', () => {
    const linking = [
      signedIn,
      linked('google'),
      action('ACCOUNTS_START', { providerId: 'apple' }),
      linked('apple'),
    ]
    const both = sessionAfter(...linking)
    expect(both.accounts.google.id).toBe('google-1')
    expect(both.accounts.apple).toMatchObject({ id: 'apple-1', state: { loading: false } })

    const one = sessionAfter(...linking, action('ACCOUNTS_DELETE_SUCCESS', { providerId: 'apple' }))
    expect([one.accounts.google.id, one.accounts.apple.id]).toEqual(['google-1', undefined])
  })

  it("stores a provider's failure on its entry, and the list's on the list", () => {
    const { accounts } = sessionAfter(
      action('ACCOUNTS_START', {}),
      action('ACCOUNTS_START', { providerId: 'google' }),
      action('ACCOUNTS_FAILED', { error }),
      action('ACCOUNTS_FAILED', { error, providerId: 'google' }),
    )

    expect(accounts.google.state).toMatchObject({ loading: false, error })
    expect(accounts.state).toMatchObject({ loading: false, error })
    expect(isLoadDue(accounts.state)).toBe(false)
  })

  it('last as long as their user', () => {
    const list = [signedIn, action('ACCOUNTS_SUCCESS', { accounts: [account('google')] })]

    expect(sessionAfter(...list, action('VALIDATE_TOKEN_SUCCESS', ann)).accounts.google.id).toBe(
      'google-1',
    )
    expect(sessionAfter(...list, refused).accounts).toEqual(initialState.accounts)
  })
})
