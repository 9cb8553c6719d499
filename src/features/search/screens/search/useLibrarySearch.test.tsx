import { act, renderHook } from '@testing-library/react-native'
import { Provider } from 'react-redux'

import { action } from '@/core/actions'
import { getPlan } from '@/features/plans/planActions'
import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore, sampleUsers, setOnline } from '@dev/testing/testStore'

import { useLibrarySearch } from './useLibrarySearch'

setUpLocalServices()

it("finds another's plan only while it is started", async () => {
  const store = createTestStore({ user: sampleUsers.ann })
  for (const id of ['58', '70']) await store.dispatch(getPlan(id))
  setOnline(store, false)

  const submitted = { query: 'e' }
  const { result } = renderHook(() => useLibrarySearch(submitted), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  })
  const foundPlans = () => result.current.sections[0]?.data.map(({ title }) => title)
  expect(foundPlans()).toEqual(['Love in two days'])

  const start = { planId: '70', startDate: '2030-01-30' }
  act(() => void store.dispatch(action('PLAN_START_SUCCESS', start)))
  expect(foundPlans()).toEqual(['Easter week', 'Love in two days'])

  // The service found it before it was stopped.
  const plans = [{ id: 70, name: 'Easter week', totalDays: 7 }]
  act(() => void store.dispatch(action('SEARCH_LIBRARY_SUCCESS', { plans })))
  act(() => void store.dispatch(action('PLAN_STOP_SUCCESS', { planId: '70' })))
  expect(foundPlans()).toEqual(['Love in two days'])
})
