/*
 * Tests the shared hooks against a real test store, with navigation mocked and a fake dialog
 * registered in place of the visible one. Store changes go through `act`, so that a hook has
 * rendered again before its result is read. `isLoadDue` is tested directly, without rendering.
 */
import { act, renderHook } from '@testing-library/react-native'
import { Provider } from 'react-redux'

import { action } from '@/core/actions'
import { registerDialog, type GlobalDialogOptions } from '@/core/dialog'
import { initialLoadState, isLoadDue } from '@/core/loadState'
import { navigate } from '@/core/navigationRef'
import { createTestStore, guest, sampleUsers, setOnline } from '@dev/testing/testStore'

import { updateAppSettingsAction } from '../settingsActions'
import { useGetDisplayLanguage } from './useGetDisplayLanguage'
import { useNoConnectionCallback } from './useNoConnectionCallback'
import { useUnregisteredUserCallback } from './useUnregisteredUserCallback'

jest.mock('@/core/navigationRef', () => ({ navigate: jest.fn() }))
// Also holds `Date.now()` still, so the retry times in the table below keep their distance from
// the clock that `isLoadDue` reads.
jest.useFakeTimers()

const show = jest.fn<void, [GlobalDialogOptions]>()
const callback = jest.fn(() => 'done')
registerDialog({ show, hide: jest.fn() })
// Clears the recorded calls but keeps implementations, so `callback` still returns 'done' in later
// tests.
afterEach(() => jest.clearAllMocks())

function renderWithStore<Result>(hook: () => Result, store = createTestStore()) {
  const { result } = renderHook(hook, {
    wrapper: ({ children }: React.PropsWithChildren) => (
      <Provider store={store}>{children}</Provider>
    ),
  })
  // Gives each action an `act` of its own, so the hook renders between two actions.
  const dispatch = (...actions: { type: string }[]) =>
    actions.forEach((each) => act(() => void store.dispatch(each)))
  return { result, store, dispatch }
}

const error = { message: 'No' }

it.each([
  ['unknown data', undefined, true],
  ['a failure before its retry time', { error, retryTime: Date.now() + 9000 }, false],
  ['a failure after its retry time', { error, retryTime: Date.now() - 1 }, true],
  ['a list that refreshes', { refreshing: true }, false],
])('tells whether a load is due for %s', (_, fields, isDue) => {
  // Without fields the state itself stays undefined, which stands for data that was never loaded
  // and counts as due.
  const state = fields && { ...initialLoadState, ...fields }
  expect(isLoadDue(state)).toBe(isDue)
})

it('offers a guest to sign up instead of acting', () => {
  const { result, dispatch } = renderWithStore(
    () => useUnregisteredUserCallback(callback),
    createTestStore({ user: guest }),
  )
  expect(result.current()).toBeUndefined()
  // Presses the dialog's confirm button, as it were; the navigation happens only then.
  show.mock.lastCall?.[0].onConfirm?.()
  expect(navigate).toHaveBeenCalledWith('AUTH_MODAL', { type: 'signUp' })

  dispatch(action('LOGIN_SUCCESS', { user: sampleUsers.ann }))
  // Read `result.current` anew after a dispatch, since a callback taken earlier belongs to the
  // render before it.
  expect(result.current()).toBe('done')
})

it('explains offline, after a moment, why it does not act', () => {
  const { result, store } = renderWithStore(() => useNoConnectionCallback(callback))
  expect(result.current()).toBe('done')

  act(() => setOnline(store, false))
  expect(result.current()).toBeUndefined()
  // The dialog waits on a timer, so nothing shows until the clock has been advanced by 500 ms.
  expect(show).not.toHaveBeenCalled()
  jest.advanceTimersByTime(500)
  expect(show.mock.lastCall?.[0].title).toBe('No Network Connection')
})

it('lists English once, selected under either of its keys', () => {
  const { result, dispatch } = renderWithStore(useGetDisplayLanguage)
  dispatch(updateAppSettingsAction({ displayLanguage6391: 'en-US' }))
  const { languages } = result.current
  // Counts distinct names, not locale keys: 'en' and 'en-US' share a name and make one row. A
  // language with a new name changes this number.
  expect(languages).toHaveLength(43)
  expect(languages.filter(({ isSelected }) => isSelected)).toMatchObject([{ iso6391: 'en' }])
})
