import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native'
import { Provider } from 'react-redux'

import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore } from '@dev/testing/testStore'
import { action } from '@/core/actions'
import { getLastRoute, updateLastRoute } from '@/core/lastRoute'
import { enterApp, leaveApp, navigate, navigationRef, openTab } from '@/core/navigationRef'
import type { PlayerTrack } from '@/core/records/player'
import { Routes } from '@/core/routes'
import { dictionaries } from '@/i18n/dictionaries'
import { applyLanguage, updateAppSettingsAction } from '@/store/shared/settingsActions'

import { AppNavigation } from './AppNavigation'
import { handleNotification } from './links/handleNotification'

setUpLocalServices()

// With fake timers, waiting advances the screens' animations instead of leaving them running.
beforeEach(() => jest.useFakeTimers({ doNotFake: ['nextTick', 'setImmediate'] }))
afterEach(() => jest.useRealTimers())

const expectRoute = (name: string) =>
  waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe(name), { timeout: 20_000 })

function start() {
  const store = createTestStore({ online: false })
  render(
    <Provider store={store}>
      <AppNavigation />
    </Provider>,
  )
  return store
}

async function enterAsGuest() {
  const button = await screen.findByTestId('createAccountLaterButton')
  // The tabs mount the player, which restores itself a moment later.
  await act(async () => fireEvent.press(button))
}

it('keeps a reminder that was tapped before the app ran until the tabs show', async () => {
  await updateLastRoute({ current: Routes.CHAPTER_DETAIL, params: {} })
  handleNotification({ type: 'LOCAL', route: 'PLAN_DETAILS', params: { planId: '58' } })
  const store = start()
  await expectRoute(Routes.INITIAL)
  // The landing screen has yet to read it.
  expect((await getLastRoute())?.current).toBe(Routes.CHAPTER_DETAIL)

  await enterAsGuest()
  await expectRoute(Routes.PLAN_DETAILS)
  expect(navigationRef.getCurrentRoute()?.params).toEqual({ planId: '58' })
  expect(store.getState().settings).toMatchObject({ canShowMiniPlayer: false })

  fireEvent.press(screen.getByTestId('nav-button-back'))
  await expectRoute(Routes.MY_LIBRARY)
  expect(store.getState().settings).toMatchObject({ areTabsShown: true, canShowMiniPlayer: true })
  // The first test also compiles all screens, which can take a busy machine more than a minute.
}, 300_000)

it('shows Discover at once under a reopened reader that is closed early', async () => {
  start()
  await expectRoute(Routes.INITIAL)
  act(() => enterApp(() => navigate(Routes.CHAPTER_DETAIL)))
  await expectRoute(Routes.CHAPTER_DETAIL)
  expect(screen.queryByTestId('discover-screen', { includeHiddenElements: true })).toBeNull()

  act(() => navigationRef.goBack())
  expect(screen.getByTestId('discover-screen')).toBeTruthy()
}, 60_000)

it('has Discover ready under a screen of its own stack, where a swipe back shows it', async () => {
  start()
  await expectRoute(Routes.INITIAL)
  act(() => enterApp(() => openTab(Routes.TABS_DISCOVER, Routes.DISCOVER_ALL_COUNTRIES)))
  await expectRoute(Routes.DISCOVER_ALL_COUNTRIES)

  await act(() => jest.advanceTimersByTimeAsync(1000))
  expect(screen.getByTestId('discover-screen', { includeHiddenElements: true })).toBeTruthy()
}, 60_000)

it('leads from the finder back to the Bible tab, and forgets every screen on leaving the app', async () => {
  const store = start()
  await enterAsGuest()
  await expectRoute(Routes.DISCOVER)

  act(() => openTab(Routes.TABS_DISCOVER, Routes.DISCOVER_SEARCH, { lastRoute: Routes.MY_BIBLE }))
  await expectRoute(Routes.DISCOVER_SEARCH)
  fireEvent.press(screen.getByTestId('nav-button-back'))
  await expectRoute(Routes.MY_BIBLE)
  act(() => openTab(Routes.TABS_DISCOVER))
  await expectRoute(Routes.DISCOVER)

  act(() => openTab(Routes.TABS_LIBRARY, Routes.NOTES_INDEX))
  await expectRoute(Routes.NOTES_INDEX)
  act(() => navigationRef.goBack())
  await expectRoute(Routes.MY_LIBRARY)

  act(() => navigate(Routes.AUTH_MODAL))
  act(() => {
    store.dispatch(action('LOG_OUT'))
    leaveApp()
  })
  await expectRoute(Routes.INITIAL)
  expect(navigationRef.canGoBack()).toBe(false)
  await enterAsGuest()
  await expectRoute(Routes.DISCOVER)
}, 60_000)

it('shows open screens, tabs and mini player in a new language, and stays where it was', async () => {
  const german = {
    back: 'Zurück',
    discover: 'Entdecken',
    myAccount: 'Mein Konto',
    myBible: 'Meine Bibel',
    myNotes: 'Meine Notizen',
    expand: 'Aufklappen',
  }
  dictionaries.de = async () => ({ default: german })
  const hidden = { includeHiddenElements: true }
  const store = start()
  await enterAsGuest()
  await expectRoute(Routes.DISCOVER)
  act(() => openTab(Routes.TABS_LIBRARY, Routes.NOTES_INDEX))
  await screen.findByText('My Notes')
  act(() => openTab(Routes.TABS_ACCOUNT))
  await screen.findByText('My Account')
  act(() => void store.dispatch(updateAppSettingsAction({ showTutorial: false })))
  const queue = [{ id: 'ENGJXR-JHN-3', title: 'John 3' } as PlayerTrack]
  await act(async () => store.dispatch(action('PLAYER_ADD_TRACKS_SUCCESS', { queue })))
  await screen.findByLabelText(/^Expand/)
  const before = navigationRef.getRootState()

  await act(() => store.dispatch(applyLanguage('de')))

  expect(screen.getByText(german.myAccount)).toBeTruthy()
  expect(screen.getByTestId('tab-bible')).toHaveAccessibleName(german.myBible)
  expect(screen.getByText(german.discover, hidden)).toBeTruthy()
  expect(screen.getByText(german.myNotes, hidden)).toBeTruthy()
  expect(screen.getByLabelText(german.back, hidden)).toBeTruthy()
  expect(screen.getByLabelText(`${german.expand}: John 3`, { exact: false })).toBeTruthy()
  expect(navigationRef.getRootState()).toEqual(before)
  await act(() => store.dispatch(applyLanguage('en')))
}, 60_000)
