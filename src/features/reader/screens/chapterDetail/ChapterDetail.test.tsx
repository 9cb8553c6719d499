import { NavigationContainer } from '@react-navigation/native'
import { createStackNavigator } from '@react-navigation/stack'
import { act, cleanup, render, screen, waitFor } from '@testing-library/react-native'
import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake'
import { lockAsync, OrientationLock } from 'expo-screen-orientation'
import { Text, View } from 'react-native'
import { Provider } from 'react-redux'

import type { RouteParams } from '@/core/routes'
import { audioPlayer } from '@/features/player/audioPlayer'
import { getPlayingVerse, getVerseTiming } from '@/features/player/chapter/playingVerse'
import { MiniPlayerStateManager } from '@/features/player/host/MiniPlayerStateManager'
import { moveReaderTo } from '@/features/player/navigation/readerNavigation'
import { rtkHlxApi } from '@/services/rtkHlxApi'
import { updateAppSettingsAction } from '@/store/shared/settingsActions'
import type { AppSettings } from '@/store/shared/settingsSlice'
import type { AppStore } from '@/store/shared/storeHooks'
import { playTo } from '@dev/testing/fakeEngine'
import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore } from '@dev/testing/testStore'

import { ChapterDetail } from './ChapterDetail'

jest.mock('@/platform/audio/engine', () => jest.requireActual<object>('@dev/testing/fakeEngine'))
jest.mock('expo-keep-awake', () => ({
  activateKeepAwakeAsync: jest.fn(() => Promise.resolve()),
  deactivateKeepAwake: jest.fn(),
}))
jest.mock('expo-screen-orientation', () => ({
  ...jest.requireActual<object>('expo-screen-orientation'),
  lockAsync: jest.fn(() => Promise.resolve()),
}))
jest.setTimeout(90_000)

const services = setUpLocalServices()
const Stack = createStackNavigator<RouteParams>()
const soon = (check: () => void) => waitFor(check, { timeout: 30_000 })
let store: AppStore

beforeEach(() => {
  jest.clearAllMocks()
  store = createTestStore()
})
afterEach(() => {
  cleanup()
  // Clears the cache's timers.
  store.dispatch(rtkHlxApi.util.resetApiState())
})

async function openReader(settings: Partial<AppSettings>, bookId = 'JHN', chapter = 3) {
  // Verse n then begins at 3 × n seconds.
  await services.setShortAudio(true)
  store.dispatch(updateAppSettingsAction(settings))
  store.dispatch(moveReaderTo({ bibleId: 'ENGJXR', bookId, chapter }))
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
  // A later response would render outside `act`.
  await soon(() => {
    expect(getVerseTiming()?.fullChapterId).toBe(`ENGJXR-${bookId}-${chapter}`)
    expect(screen.queryAllByTestId('verse')).not.toHaveLength(0)
    expectAllSettled()
  })
}

const expectAllSettled = () =>
  expect(store.dispatch(rtkHlxApi.util.getRunningQueriesThunk())).toEqual([])

async function listenTo(seconds: number) {
  act(() => audioPlayer.play())
  act(() => playTo(seconds))
  // Playing prefetches the next chapter.
  await soon(expectAllSettled)
}

test.each([
  ['verse by verse', true],
  ['formatted', false],
])(
  'when the audio advances in Psalm 119, shown %s, two verses re-render',
  async (_, autoScroll) => {
    await openReader({ autoScroll }, 'PSA', 119)
    await listenTo(31)

    // A verse that re-rendered has a new props object; the others keep the same one.
    const rendered = () => screen.getAllByTestId('verse').map(({ props }): unknown => props)
    const before = rendered()
    act(() => playTo(34))
    const rerendered = rendered().flatMap((props, index) =>
      props === before[index] ? [] : index + 1,
    )

    expect(before).toHaveLength(176)
    expect(getPlayingVerse()).toBe(11)
    expect(rerendered).toEqual([10, 11])
  },
)

test('in running text auto-scroll follows a view that native can measure', async () => {
  await openReader({ oneVersePerLine: false })
  await listenTo(31)

  const texts = screen.UNSAFE_getAllByType(Text)
  const around = texts.filter((text) => text.findAllByType(View).length > 0)
  // The paragraph, and no verse inside it.
  expect(around).toHaveLength(1)
})

test('only while the reader is focused may the screen rotate, and it stays awake', async () => {
  await openReader({ autoScroll: true })
  expect(lockAsync).toHaveBeenLastCalledWith(OrientationLock.DEFAULT)
  expect(activateKeepAwakeAsync).toHaveBeenCalledTimes(1)
  expect(deactivateKeepAwake).not.toHaveBeenCalled()

  screen.unmount()
  expect(lockAsync).toHaveBeenLastCalledWith(OrientationLock.PORTRAIT_UP)
  await soon(() => expect(deactivateKeepAwake).toHaveBeenCalledTimes(1))
})
