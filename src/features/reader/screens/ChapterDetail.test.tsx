import { NavigationContainer } from '@react-navigation/native'
import { createStackNavigator } from '@react-navigation/stack'
import { act, cleanup, render, screen, waitFor } from '@testing-library/react-native'
import { Provider } from 'react-redux'

import type { RouteParams } from '@/core/routes'
import { audioPlayer } from '@/features/player/audioPlayer'
import { MiniPlayerStateManager } from '@/features/player/MiniPlayerStateManager'
import { getPlayingVerse, getVerseTiming } from '@/features/player/playingVerse'
import { moveReaderTo } from '@/features/player/readerNavigation'
import { rtkHlxApi } from '@/services/rtkHlxApi'
import { updateAppSettingsAction } from '@/store/shared/settingsActions'
import type { AppStore } from '@/store/shared/storeHooks'
import { playTo } from '@dev/testing/fakeEngine'
import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore } from '@dev/testing/testStore'

import { ChapterDetail } from './ChapterDetail'

jest.mock('@/platform/audio/engine', () => jest.requireActual<object>('@dev/testing/fakeEngine'))

const services = setUpLocalServices()
const Stack = createStackNavigator<RouteParams>()
const soon = (check: () => void) => waitFor(check, { timeout: 30_000 })
let store: AppStore

beforeEach(() => void (store = createTestStore()))
afterEach(() => {
  cleanup()
  // Ends the cache's timers.
  store.dispatch(rtkHlxApi.util.resetApiState())
})

test.each([
  ['verse by verse', true],
  ['formatted', false],
])(
  'when the voice moves on in Psalm 119, shown %s, two verses are drawn again',
  async (_, autoScroll) => {
    // Verse n then begins at 3 × n seconds.
    await services.setShortAudio(true)
    store.dispatch(updateAppSettingsAction({ autoScroll }))
    store.dispatch(moveReaderTo({ bibleId: 'ENGJXR', bookId: 'PSA', chapter: 119 }))
    render(
      <Provider store={store}>
        <MiniPlayerStateManager />
        <NavigationContainer>
          <Stack.Navigator screenOptions={{ headerShown: false }}>
            <Stack.Screen name="CHAPTER_DETAIL" component={ChapterDetail} />
          </Stack.Navigator>
        </NavigationContainer>
      </Provider>,
    )
    await soon(() => expect(getVerseTiming()).toBeDefined())
    await soon(() => expect(screen.getAllByTestId('verse')).toHaveLength(176))
    act(() => audioPlayer.play())
    act(() => playTo(31))

    // A verse that was drawn again has new properties; the others keep the very same record.
    const drawn = () => screen.getAllByTestId('verse').map(({ props }): unknown => props)
    const before = drawn()
    act(() => playTo(34))
    const redrawn = drawn().flatMap((props, index) => (props === before[index] ? [] : index + 1))

    expect(getPlayingVerse()).toBe(11)
    expect(redrawn).toEqual([10, 11])
  },
  90_000,
)
