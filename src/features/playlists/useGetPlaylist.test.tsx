/*
 * Checks that a failed load of a playlist is repeated once, both when the connection returns and
 * on "Try again". The hook runs against local services that can be told to fail and that record
 * each request, so the tests can count requests as well as look at the result. The count is what
 * would reveal a doubled retry.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native'
import { Provider } from 'react-redux'

import { RetryOnReturn } from '@/app/RetryOnReturn'
import { action } from '@/core/actions'
import { retryFailed } from '@/store/shared/hooks/useOnRetry'
import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore, sampleUsers, setOnline } from '@dev/testing/testStore'

import { useGetPlaylist } from './playlistHooks'

const services = setUpLocalServices()
const patience = { timeout: 10_000 }
const PATH = '/society/api/playlists/501'

function setUp() {
  const store = createTestStore({ user: sampleUsers.ann })
  const open = () =>
    renderHook(() => useGetPlaylist('501'), {
      // `RetryOnReturn` shares the store with the hook, so that a change of connection made there
      // reaches it.
      wrapper: ({ children }: React.PropsWithChildren) => (
        <Provider store={store}>
          {children}
          <RetryOnReturn />
        </Provider>
      ),
    }).result
  // Goes offline first, because only the change back to online counts as a return.
  const reconnect = () => [false, true].forEach((isOnline) => act(() => setOnline(store, isOnline)))
  return { store, open, reconnect }
}

it('requests what had failed once when the connection returns', async () => {
  const { open, reconnect } = setUp()
  await services.addRule({ path: PATH, status: 503 })
  const screen = open()
  await waitFor(() => expect(screen.current.hasFailed).toBe(true), patience)

  reconnect()
  await waitFor(() => expect(screen.current.playlist).toBeDefined(), patience)
  // The refused request and one retry.
  expect(await services.requests(PATH)).toHaveLength(2)
})

it('requests a playlist that left the store once with "Try again"', async () => {
  const { store, open } = setUp()
  const screen = open()
  await waitFor(() => expect(screen.current.playlist).toBeDefined(), patience)
  await services.addRule({ path: PATH, status: 503 })
  // Removes the record from the store only; the server still has it, so the hook has to request it
  // again.
  act(() => void store.dispatch(action('PLAYLIST_DELETE_SUCCESS', { ids: ['501'] })))
  await waitFor(() => expect(screen.current.hasFailed).toBe(true), patience)

  act(retryFailed)
  await waitFor(() => expect(screen.current.playlist).toBeDefined(), patience)
  // The first load, the refused one after the removal, and one retry.
  expect(await services.requests(PATH)).toHaveLength(3)
})
