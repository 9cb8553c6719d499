import { NavigationContainer } from '@react-navigation/native'
import { createStackNavigator } from '@react-navigation/stack'
import { act, fireEvent, render, screen } from '@testing-library/react-native'
import { Provider } from 'react-redux'

import { navigate, navigationRef, type Destination } from '@/core/navigationRef'
import { Routes, type RouteParams } from '@/core/routes'
import { getMyBibleId } from '@/features/bible/bibleSelectors'
import { rtkHlxApi } from '@/services/rtkHlxApi'
import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore } from '@dev/testing/testStore'

import { LanguageDetail } from '../languageDetail/LanguageDetail'
import { Languages } from './Languages'

const services = setUpLocalServices()
jest.setTimeout(60_000)

const Stack = createStackNavigator<RouteParams>()
const FilmPage = () => null

let store: ReturnType<typeof createTestStore>

// Cached responses hold timers of hours, which would keep the test run alive.
afterEach(() => act(() => void store.dispatch(rtkHlxApi.util.resetApiState())))

function open(...destination: Destination) {
  store = createTestStore()
  render(
    <Provider store={store}>
      <NavigationContainer ref={navigationRef}>
        <Stack.Navigator screenOptions={{ animation: 'none' }}>
          <Stack.Screen name={Routes.DISCOVER_FILM_DETAIL} component={FilmPage} />
          <Stack.Screen name={Routes.DISCOVER_ALL_LANGUAGES} component={Languages} />
          <Stack.Screen name={Routes.DISCOVER_LANGUAGE_DETAIL} component={LanguageDetail} />
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  )
  act(() => navigate(...destination))
}

const find = (label: RegExp) => screen.findByLabelText(label, {}, { timeout: 20_000 })

it('finds a language of a later page by a translated name, and passes a Bible to a translation', async () => {
  const onBibleSelectedToTranslate = jest.fn()
  open(Routes.DISCOVER_ALL_LANGUAGES, {
    onSelectLanguage: (language) =>
      navigate(Routes.DISCOVER_LANGUAGE_DETAIL, { language, onBibleSelectedToTranslate }),
  })
  fireEvent.changeText(await find(/^Search for a language/), 'Espagnol')
  const spanish = await find(/^Spanish,/)
  // The whole list and its first page.
  expect(await services.requests('/languages')).toHaveLength(2)
  fireEvent.press(spanish)
  fireEvent.press(await find(/^R60, Reina-Valera 1909/))

  expect(onBibleSelectedToTranslate).toHaveBeenCalledWith(
    expect.objectContaining({ abbr: 'SPAR60' }),
  )
  expect(getMyBibleId(store.getState())).toBeFalsy()
})

it('also finds a language beyond the first page if the platform has sent only that', async () => {
  const translations = { fra: 'Anglais' }
  const data = [{ id: 6414, iso: 'eng', name: 'English', filesets: 1, translations }]
  const meta = { pagination: { total_pages: 3 } }
  await services.addRule({ path: '/hlx/api/languages', body: { data, meta }, times: 2 })
  open(Routes.DISCOVER_ALL_LANGUAGES)
  fireEvent.changeText(await find(/^Search for a language/), 'Espagnol')
  await find(/^Spanish,/)
})

it.each([
  { isGospelFilms: true, row: /^Portuguese/, films: { gospelFilmBibleId: 'PORVID' } },
  { isGospelFilms: false, row: /^English/, films: { selectedFilmId: 529 } },
])('returns to the film with the language $row', async ({ isGospelFilms, row, films }) => {
  open(Routes.DISCOVER_ALL_LANGUAGES, { settingFilmLanguage: true, isGospelFilms })
  fireEvent.press(await find(row))

  expect(store.getState().films).toMatchObject(films)
  expect(navigationRef.getRootState()?.routes).toMatchObject([
    { name: Routes.DISCOVER_FILM_DETAIL },
  ])
})
