import { SearchTypes } from '@/core/appTypes'
import { openTab } from '@/core/navigationRef'

import { onListItemPressed, type RoutedRow } from './onListItemPressed'

jest.mock('@/core/navigationRef', () => ({ openTab: jest.fn() }))

const navigation = { popToTop: jest.fn() }
const setMyBible = jest.fn()
const bible: RoutedRow = { type: 'BIBLE', abbr: 'ENGKJV', name: 'KJV', language: '', iso: 'eng' }

beforeEach(() => jest.clearAllMocks())

it('makes a Bible My Bible, unless it is being chosen for a translation', () => {
  const onBibleSelectedToTranslate = jest.fn()
  onListItemPressed({ item: bible, navigation, setMyBible, onBibleSelectedToTranslate })
  expect(onBibleSelectedToTranslate).toHaveBeenCalledWith(bible)
  expect(setMyBible).not.toHaveBeenCalled()
  expect(openTab).not.toHaveBeenCalled()

  onListItemPressed({ item: bible, navigation, setMyBible })
  expect(setMyBible).toHaveBeenCalledWith(bible)
  expect(openTab).toHaveBeenCalledWith('TABS_BIBLE', 'MY_BIBLE')
})

it.each([
  ['CHECK', SearchTypes.DISCOVER, ['TABS_DISCOVER', 'DISCOVER_PLAN_DETAILS', { planId: '7' }]],
  ['PLAN', SearchTypes.MY_LIBRARY, ['TABS_LIBRARY', 'PLAN_DETAILS', { planId: '7' }]],
  ['PLAYLIST', SearchTypes.MY_LIBRARY, ['TABS_LIBRARY', 'PLAYLIST_DETAILS', { playlistId: '7' }]],
] as const)('opens a %s row of the %s search in that tab', (type, searchType, destination) => {
  onListItemPressed({ item: { type, id: 7 }, navigation, setMyBible, searchType })
  expect(openTab).toHaveBeenCalledWith(...destination)
})
