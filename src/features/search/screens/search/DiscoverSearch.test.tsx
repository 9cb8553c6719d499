/*
 * Tests the discover search through its screen, with a real store and navigator and with local
 * services behind the requests. Each test types into the field and waits for the labels of rows,
 * so the submit timer, the requests and the sections are tested together. The first follows a text
 * until it is a recent search and is used again; the second follows a countries request that is
 * slow, fails and is retried.
 */
import { NavigationContainer } from '@react-navigation/native'
import { createStackNavigator } from '@react-navigation/stack'
import { fireEvent, render, screen } from '@testing-library/react-native'
import { Provider } from 'react-redux'

import { action } from '@/core/actions'
import { SearchTypes } from '@/core/appTypes'
import { Routes, type RouteParams } from '@/core/routes'
import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore } from '@dev/testing/testStore'

import { Search } from './Search'

const services = setUpLocalServices()
// A single find may wait 20 seconds, far beyond Jest's default limit of 5 seconds for a whole
// test.
jest.setTimeout(60_000)

const Stack = createStackNavigator<RouteParams>()
/**
 * The library's default wait of one second would end before the automatic submit, which takes 1200
 * ms.
 */
const find = (label: RegExp) => screen.findByLabelText(label, {}, { timeout: 20_000 })

/**
 * Each call without an argument gets a new store. Pass one to fill it beforehand or to read it
 * afterwards.
 */
function renderSearch(store = createTestStore()) {
  render(
    <Provider store={store}>
      <NavigationContainer>
        <Stack.Navigator>
          <Stack.Screen
            name={Routes.MY_BIBLE_SEARCH}
            component={Search}
            initialParams={{ type: SearchTypes.DISCOVER }}
          />
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  )
}

it('submits the typed text by itself, and offers it again as a recent search', async () => {
  const store = createTestStore()
  const collections = [{ id: 1, name: 'Easter', thumbnailUrl: null }]
  const playlists = [{ playlistId: 5, name: 'King of Kings', itemCount: 2 }]
  // The row expected below is labelled with both the playlist and its collection, so both must be
  // stored before the first render; id 1 links them.
  store.dispatch(action('FEATURED_COLLECTIONS_SUCCESS', { collections, bibleId: 'ENGJXR' }))
  store.dispatch(action('COLLECTION_DETAIL_SUCCESS', { id: 1, playlists }))
  renderSearch(store)

  const field = screen.getByTestId('searchText')
  // The second change comes before the timer of the first has run out, so "kin" must not turn up
  // among the recent searches.
  fireEvent.changeText(field, 'kin')
  fireEvent.changeText(field, 'king ')
  await find(/^King James Version/)
  await find(/^King of Kings, Easter · 2 Results/)
  await find(/^United Kingdom/)
  // The field keeps the typed space, while the recent search below is stored without it.
  expect(field).toHaveDisplayValue('king ')
  expect(store.getState().search.recentSearches).toEqual(['king'])

  fireEvent.changeText(field, '')
  fireEvent.press(await find(/^king$/))
  await find(/^King James Version/)

  fireEvent.changeText(field, '')
  fireEvent.press(screen.getByText('Clear'))
  expect(screen.getByText('Find ZNW Content')).toBeTruthy()
})

it('waits for a slow list, and ends the other matches with a failed one', async () => {
  // Added before the render, so that the first countries request already meets it. The delay lets
  // the loader be seen.
  await services.addRule({ path: '/hlx/api/countries', method: 'GET', status: 404, delay_ms: 500 })
  renderSearch()

  fireEvent.changeText(screen.getByTestId('searchText'), 'king')
  // Submits at once instead of after the typing delay, so the loader can be checked without
  // waiting.
  fireEvent(screen.getByTestId('searchText'), 'submitEditing')
  expect(screen.getByTestId('list-item-loader')).toBeTruthy()

  await find(/^King James Version/)
  // The query variant returns null where get would throw, which a check for absence needs.
  expect(screen.queryByLabelText(/^United Kingdom/)).toBeNull()
  fireEvent.press(screen.getByText('Try again'))
  await find(/^United Kingdom/)
  expect(screen.queryByText('Try again')).toBeNull()
})
