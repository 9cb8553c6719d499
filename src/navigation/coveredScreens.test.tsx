import { useRoute } from '@react-navigation/native'
import { act, render, screen } from '@testing-library/react-native'
import { Profiler, type ComponentProps } from 'react'
import { Provider } from 'react-redux'

import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore, sampleUsers } from '@dev/testing/testStore'
import { enterApp, navigate, openTab } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import { delay } from '@/core/utils/delay'
import { writeAnnotation } from '@/features/annotations/writeAnnotation'
import { moveReaderTo } from '@/features/player/navigation/readerNavigation'

import { AppNavigation } from './AppNavigation'
import type { ScreenFrame } from './ScreenFrame'

jest.mock('@/platform/audio/engine', () => jest.requireActual<object>('@dev/testing/fakeEngine'))

const mockOnRender = jest.fn()
const mockProfiler = Profiler
const mockUseRoute = useRoute

/** Reports each screen in which anything renders. */
jest.mock('./ScreenFrame', () => {
  const { ScreenFrame: Frame } = jest.requireActual<{ ScreenFrame: typeof ScreenFrame }>(
    './ScreenFrame',
  )
  return {
    ScreenFrame: function ProfiledFrame(props: ComponentProps<typeof ScreenFrame>) {
      const Profiled = mockProfiler
      return (
        <Profiled id={mockUseRoute().name} onRender={mockOnRender}>
          <Frame {...props} />
        </Profiled>
      )
    },
  }
})

setUpLocalServices()

// They run as usual, but those that are left do not keep the test's process alive.
beforeEach(() =>
  jest.useFakeTimers({ advanceTimers: true, doNotFake: ['nextTick', 'setImmediate'] }),
)
afterEach(() => jest.useRealTimers())

async function until(check: () => unknown) {
  while (!check()) await act(() => delay(50))
}

it('a bookmark renders the reader, and none of the screens that it covers', async () => {
  const store = createTestStore({ user: sampleUsers.ann })
  const place = { bibleId: 'ENGJXR', bookId: 'JHN', chapter: 3 }
  render(
    <Provider store={store}>
      <AppNavigation />
    </Provider>,
  )
  act(() => enterApp())
  await until(() => screen.queryByTestId('tab-bible'))
  act(() => openTab(Routes.TABS_BIBLE, Routes.CHAPTER_SELECT, { ...place, title: 'John' }))
  await until(() => screen.queryAllByTestId('chapter-item').length)
  act(() => {
    store.dispatch(moveReaderTo(place))
    navigate(Routes.CHAPTER_DETAIL)
  })
  await until(() => screen.queryAllByTestId('verse').length)
  // What opens with the reader also saves and reloads a little later.
  await act(() => delay(1500))

  mockOnRender.mockClear()
  const verse = { id: 'temp-1', bookName: 'John', verse: 16, verseStart: 16, verseEnd: 16 }
  await act(() => store.dispatch(writeAnnotation('bookmarks', 'CREATE', { ...place, ...verse })))

  const rendered = mockOnRender.mock.calls.map(([name]: unknown[]) => name)
  expect(new Set(rendered)).toEqual(new Set([Routes.CHAPTER_DETAIL]))
}, 90_000)
