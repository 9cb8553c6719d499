import { act, renderHook, waitFor } from '@testing-library/react-native'
import { Provider } from 'react-redux'

import { action } from '@/core/actions'
import type { WireNote } from '@/core/records/annotation'
import { writeAnnotation } from '@/features/annotations/writeAnnotation'
import { getPlan } from '@/features/plans/planActions'
import { createApi } from '@/services/api'
import { retryFailed } from '@/store/shared/hooks/useOnRetry'
import type { AppStore } from '@/store/shared/storeHooks'
import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore, sampleUsers, setOnline } from '@dev/testing/testStore'

import { useLibrarySearch } from './useLibrarySearch'

const services = setUpLocalServices()

function openSearch(store: AppStore, query: string) {
  const submitted = { query }
  const { result, unmount } = renderHook(() => useLibrarySearch(submitted), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  })
  const find = (title: string) =>
    result.current.sections.find((section) => section.title === title)?.data ?? []
  const titles = (section: string) => find(section).map(({ title }) => title)
  const settle = () =>
    waitFor(() => expect(result.current).toMatchObject({ status: 'ended', isLoadingMore: false }), {
      timeout: 10_000,
    })
  return { result, unmount, find, titles, settle }
}

it('finds the oldest annotations too, by their reference', async () => {
  const { settle, titles } = openSearch(createTestStore({ user: sampleUsers.ann }), 'John 3:16')
  await settle()
  expect(titles('Notes')).toEqual(['John 3:16 • ESV'])
  expect(titles('Highlights')).toEqual(['John 3:16-18 • ESV'])
  expect(titles('Bookmarks')).toEqual(['John 3:16'])
})

it('shows what the service finds while the device lacks the notes, and can request only those again', async () => {
  await services.addRule({ path: '*/users/1001/notes', status: 503, times: 0 })
  const store = createTestStore({ user: sampleUsers.ann })
  const { result, settle, titles } = openSearch(store, 'Easter')
  await settle()
  expect(titles('Notes')).toEqual(['John 3:16 • ESV'])
  expect(result.current.hasFailed).toBe(true)

  await services.clearRules()
  await services.clearRequests()
  act(retryFailed)
  expect(result.current).toMatchObject({ isLoadingMore: true, hasFailed: false })
  await settle()
  expect(result.current.hasFailed).toBe(false)
  expect(await services.requests()).toMatchObject(
    ['1', '2', '3'].map((page) => ({ path: '/society/api/users/1001/notes', query: { page } })),
  )
})

it('shows what the device has while the service is silent', async () => {
  const store = createTestStore({ user: sampleUsers.ann })
  const first = openSearch(store, 'Easter')
  await first.settle()
  first.unmount()

  await services.addRule({ path: '*/search/library', delay_ms: 20_000 })
  const slow = openSearch(store, 'Easter')
  await waitFor(() => expect(slow.result.current.status).toBe('ended'), { timeout: 5000 })
  expect(slow.titles('Notes')).toEqual(['John 3:16 • ESV'])
  expect(slow.result.current.isLoadingMore).toBe(true)
})

it('shows what it has found as it was changed since', async () => {
  const store = createTestStore({ user: sampleUsers.ann })
  const { settle, find } = openSearch(store, 'John')
  await settle()
  const texts = () => find('Notes').map(({ description }) => description)
  expect(texts()).toEqual(['Heard, never seen', 'Read again at Easter'])

  const [edited, deleted] = await Promise.all(
    [78, 77].map((id) => store.dispatch((_, __, api) => api.noteGet(sampleUsers.ann.id, id))),
  )
  const change = { ...edited, notes: 'Like the wind' } as WireNote
  await act(() => store.dispatch(writeAnnotation('notes', 'UPDATE', change)))
  await act(() => store.dispatch(writeAnnotation('notes', 'DELETE', deleted as WireNote)))
  expect(texts()).toEqual(['Like the wind'])
})

it('follows what another device has changed', async () => {
  const store = createTestStore({ user: sampleUsers.ann })
  const visit = async (query: string) => {
    const search = openSearch(store, query)
    await search.settle()
    return { ...search, notes: () => search.find('Notes').map(({ description }) => description) }
  }
  ;(await visit('John')).unmount()

  const elsewhere = createApi(() => sampleUsers.ann.apiToken)
  await elsewhere.noteUpdate(sampleUsers.ann.id, { id: 78, notes: 'Zebra crossing' })
  await elsewhere.noteDelete(sampleUsers.ann.id, 77)
  await elsewhere.playlistUpdate(601, { name: 'Zebra songs', externalContent: null, items: '6011' })
  await elsewhere.planUpdate({ id: 58, name: 'Zebra week', totalDays: 2 }, '581,582')

  const renamed = await visit('zebra')
  expect(renamed.notes()).toEqual(['Zebra crossing'])
  await waitFor(() => {
    expect(renamed.titles('Playlists')).toEqual(['Zebra songs'])
    expect(renamed.titles('Plans')).toEqual(['Zebra week'])
  })
  renamed.unmount()
  const deleted = await visit('John')
  await waitFor(() => expect(deleted.notes()).toEqual(['Zebra crossing']))
})

it("finds another's plan only while it is started", async () => {
  const store = createTestStore({ user: sampleUsers.ann })
  for (const id of ['58', '70']) await store.dispatch(getPlan(id))
  setOnline(store, false)

  const { titles } = openSearch(store, 'e')
  const foundPlans = () => titles('Plans')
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
