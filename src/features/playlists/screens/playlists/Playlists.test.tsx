import { NavigationContainer } from '@react-navigation/native'
import { createStackNavigator } from '@react-navigation/stack'
import { render, screen } from '@testing-library/react-native'
import { Provider } from 'react-redux'

import { initialEditableListState } from '@/core/editableListState'
import { Routes, type RouteParams } from '@/core/routes'
import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore, sampleUsers } from '@dev/testing/testStore'

import { initialState } from '../../playlistsSlice'
import { Playlists } from './Playlists'

jest.setTimeout(60_000)

setUpLocalServices()
const Stack = createStackNavigator<RouteParams>()

const itemToAdd = {
  filesetId: 'ENGJXRN2DA',
  bookId: 'JHN',
  chapterStart: 3,
  chapterEnd: 3,
  verseStart: null,
  verseEnd: null,
}

it('loads a list that was empty long ago before it asks for a first playlist', async () => {
  const state = { ...initialEditableListState(), cacheUntil: 1 }
  const playlists = { ...initialState, USER: { playlists: [], state } }
  render(
    <Provider store={createTestStore({ user: sampleUsers.ann, preloadedState: { playlists } })}>
      <NavigationContainer>
        <Stack.Navigator>
          <Stack.Screen
            name={Routes.ADD_TO_PLAYLIST}
            component={Playlists}
            initialParams={{ itemToAdd }}
          />
          <Stack.Screen name={Routes.PLAYLIST_EDIT_MODAL}>{() => null}</Stack.Screen>
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  )
  expect(await screen.findByLabelText(/^Zeta/, {}, { timeout: 20_000 })).toBeTruthy()
})
