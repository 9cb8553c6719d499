import { act, renderHook, waitFor } from '@testing-library/react-native'
import { Provider } from 'react-redux'

import { action } from '@/core/actions'
import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore, sampleUsers } from '@dev/testing/testStore'

import { useGetPlans } from './planHooks'
import { initialState } from './plansSlice'

setUpLocalServices()

it('does not take a list that another browser tab has never loaded for an empty one', async () => {
  const store = createTestStore({ user: sampleUsers.ann })
  const { result } = renderHook(() => useGetPlans('USER'), {
    wrapper: ({ children }: React.PropsWithChildren) => (
      <Provider store={store}>{children}</Provider>
    ),
  })
  await waitFor(() => expect(result.current.isCurrent).toBe(true), { timeout: 10_000 })
  act(() => void store.dispatch(action('RESTORE_STATE', { plans: initialState })))
  expect(result.current).toMatchObject({ plans: [], isCurrent: false, isAwaited: true })
})
