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

setUpLocalServices()
jest.setTimeout(60_000)

const Stack = createStackNavigator<RouteParams>()
const find = (label: RegExp) => screen.findByLabelText(label, {}, { timeout: 20_000 })

it('submits the typed text by itself, and offers it again as a recent search', async () => {
  const store = createTestStore()
  const collections = [{ id: 1, name: 'Easter', thumbnailUrl: null }]
  const playlists = [{ playlistId: 5, name: 'King of Kings', itemCount: 2 }]
  store.dispatch(action('FEATURED_COLLECTIONS_SUCCESS', { collections, bibleId: 'ENGJXR' }))
  store.dispatch(action('COLLECTION_DETAIL_SUCCESS', { id: 1, playlists }))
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

  const field = screen.getByTestId('searchText')
  fireEvent.changeText(field, 'kin')
  fireEvent.changeText(field, 'king ')
  await find(/^King James Version/)
  await find(/^King Of Kings, Easter · 2 Results/)
  await find(/^United Kingdom/)
  expect(field).toHaveDisplayValue('king ')
  expect(store.getState().search.recentSearches).toEqual(['king'])

  fireEvent.changeText(field, '')
  fireEvent.press(await find(/^king$/))
  await find(/^King James Version/)

  fireEvent.changeText(field, '')
  fireEvent.press(screen.getByText('Clear'))
  expect(screen.getByText('Find ZNW Content')).toBeTruthy()
})
