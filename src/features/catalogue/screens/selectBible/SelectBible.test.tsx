import { NavigationContainer } from '@react-navigation/native'
import { act, fireEvent, render, screen } from '@testing-library/react-native'
import { Provider } from 'react-redux'

import { Routes } from '@/core/routes'
import { initialState as noDownloads } from '@/features/downloads/downloadsSlice'
import { Stack } from '@/navigation/stack'
import { rtkHlxApi } from '@/services/rtkHlxApi'
import { setUpLocalServices } from '@dev/testing/localServices'
import { sampleBibleDownload } from '@dev/testing/sampleBibleDownload'
import { createTestStore, setOnline } from '@dev/testing/testStore'

import { SelectBible } from './SelectBible'

setUpLocalServices()

const findRow = (name: RegExp) => screen.findByRole('button', { name }, { timeout: 20_000 })
const shownCodes = () =>
  screen
    .getAllByTestId('bible-abbr', { includeHiddenElements: true })
    .map((code) => code.children[0])

it("offers the language's Bibles, what a search finds, and offline the downloads", async () => {
  const downloads = { ...noDownloads, bibles: { '': { ENGKJV: sampleBibleDownload } } }
  const store = createTestStore({ preloadedState: { downloads } })
  render(
    <Provider store={store}>
      <NavigationContainer>
        <Stack.Navigator>
          <Stack.Screen name={Routes.SELECT_BIBLE_INDEX} component={SelectBible} />
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  )
  await findRow(/King James/)
  expect(shownCodes()).toEqual(['ESV', 'KJV'])

  const field = screen.getByPlaceholderText('Search by language, country...')
  const search = (text: string) => {
    fireEvent.changeText(field, text)
    fireEvent(field, 'submitEditing', { nativeEvent: { text } })
  }
  search('kor')
  await findRow(/^South Korea/)
  await findRow(/^Korean/)
  search('Esv')
  expect(shownCodes()).toEqual(['ESV'])

  act(() => setOnline(store, false))
  expect(screen.getByTestId('select-bible-no-connection')).toBeVisible()
  expect(shownCodes()).toEqual(['KJV'])
  fireEvent.press(await findRow(/King James/))
  expect(store.getState().bibles.user.bibleId).toBe('ENGKJV')

  screen.unmount()
  store.dispatch(rtkHlxApi.util.resetApiState())
})
