/*
 * Checks that `OfflineCopies` sends no request while its browser tab is inactive, and loads the
 * notes once the tab becomes active.
 */
import { act, render, waitFor } from '@testing-library/react-native'
import { Provider } from 'react-redux'

import { action } from '@/core/actions'
import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore, sampleUsers } from '@dev/testing/testStore'

import { OfflineCopies } from './OfflineCopies'

const services = setUpLocalServices()

it('fetches no copy in a browser tab before it is used', async () => {
  const store = createTestStore({ user: sampleUsers.ann })
  const setActive = (isActiveTab: boolean) =>
    act(() => void store.dispatch(action('SET_ACTIVE_TAB', { isActiveTab, isLent: false })))
  // Has to precede the render, or the effects would find an active tab.
  setActive(false)
  render(
    <Provider store={store}>
      <OfflineCopies />
    </Provider>,
  )
  // A copy that is not stored yet starts after 0 ms, so half a second would reveal a request.
  await new Promise((resolve) => setTimeout(resolve, 500))
  expect(await services.requests('/users/')).toEqual([])
  setActive(true)
  await waitFor(() => expect(store.getState().annotationSync.freshCopies.notes).toBe(true), {
    timeout: 10_000,
  })
})
