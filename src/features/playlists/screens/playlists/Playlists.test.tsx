/*
 * Renders the playlists screen in a real navigator and store, with local services that answer its
 * requests. Each test puts a stored list in the store that is due for a refresh, then checks what
 * the user sees while or after that refresh runs. The edit route renders nothing, so a wrong
 * redirect shows up as a row that is never found.
 */
import { NavigationContainer } from '@react-navigation/native'
import { createStackNavigator } from '@react-navigation/stack'
import { fireEvent, render, screen } from '@testing-library/react-native'
import { Provider } from 'react-redux'

import { initialEditableListState } from '@/core/editableListState'
import type { Playlist } from '@/core/records/playlist'
import { Routes, type RouteParams } from '@/core/routes'
import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore, sampleUsers } from '@dev/testing/testStore'

import { mergePlaylist } from '../../playlistRecords'
import { initialState } from '../../playlistsSlice'
import { Playlists } from './Playlists'

// One search below may wait 20 seconds for its row, well beyond Jest's default limit of 5 seconds
// for a test.
jest.setTimeout(60_000)

const services = setUpLocalServices()
const Stack = createStackNavigator<RouteParams>()

const itemToAdd = {
  filesetId: 'ENGJXRN2DA',
  bookId: 'JHN',
  chapterStart: 3,
  chapterEnd: 3,
  verseStart: null,
  verseEnd: null,
}

function renderWithStored(stored: Playlist[], name: 'PLAYLIST_INDEX' | 'ADD_TO_PLAYLIST') {
  // A `cacheUntil` of 1 is long past, so the stored list is shown but counts as out of date.
  const state = { ...initialEditableListState(), cacheUntil: 1 }
  const playlists = { ...initialState, USER: { playlists: stored, state } }
  render(
    <Provider store={createTestStore({ user: sampleUsers.ann, preloadedState: { playlists } })}>
      <NavigationContainer>
        <Stack.Navigator>
          <Stack.Screen
            name={name}
            component={Playlists}
            initialParams={name === 'ADD_TO_PLAYLIST' ? { itemToAdd } : undefined}
          />
          <Stack.Screen name={Routes.PLAYLIST_EDIT_MODAL}>{() => null}</Stack.Screen>
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  )
}

it('loads a list that was empty long ago before it asks for a first playlist', async () => {
  renderWithStored([], Routes.ADD_TO_PLAYLIST)
  expect(await screen.findByLabelText(/^Zeta/, {}, { timeout: 20_000 })).toBeTruthy()
})

it('offers to undo the deletion of the only playlist while the stored list is refreshed', async () => {
  // Keeps the refresh pending for two seconds, so that the deletion and its undo can fall within
  // it.
  await services.addRule({ path: '*/playlists', delay_ms: 2000 })
  // The signed-in user must be the author, or the row would offer "unfollow" instead of "delete".
  const user = { id: sampleUsers.ann.id, name: 'Ann' }
  renderWithStored([mergePlaylist({ id: 1, name: 'Psalms of joy', user })], Routes.PLAYLIST_INDEX)

  const row = await screen.findByLabelText(/^Psalms of joy/)
  fireEvent(row, 'accessibilityAction', { nativeEvent: { actionName: 'DELETE' } })
  fireEvent.press(await screen.findByText('Undo'))
  expect(await screen.findByLabelText(/^Psalms of joy/)).toBeTruthy()
})
