import { fireEvent, render, screen } from '@testing-library/react-native'

import { ListItem } from '../rows/ListItem'
import type { ListRow } from '../rows/ListRow'
import { List } from './List'

jest.mock('../rows/ListItem', () => {
  const actual = jest.requireActual<{ ListItem: typeof ListItem }>('../rows/ListItem')
  return { ListItem: jest.fn(actual.ListItem) }
})

jest.useFakeTimers()

const verse: ListRow = { type: 'VERSE', title: 'John 3:16', description: 'JXR' }

it('re-renders only the row that changed, and presses reach the latest callback', () => {
  const list = (second: string, onItemPressed: () => void) => {
    const data = ['First', second].map((title, id): ListRow => ({
      id,
      title,
      type: 'BIBLE',
      description: { audio: true },
    }))
    return <List data={[{ data }]} hasSections={false} onItemPressed={onItemPressed} />
  }
  const [stale, latest] = [jest.fn(), jest.fn()]
  render(list('Second', stale))
  jest.mocked(ListItem).mockClear()
  screen.rerender(list('Renamed', latest))

  expect(jest.mocked(ListItem).mock.calls.map(([{ text }]) => text)).toEqual(['Renamed'])
  fireEvent.press(screen.getByText('First'))
  expect(latest).toHaveBeenCalledWith(expect.objectContaining({ id: 0 }), 0)
  expect(stale).not.toHaveBeenCalled()
})

it('offers the swipe buttons to a screen reader, which cannot swipe', () => {
  const onPress = jest.fn()
  const actions = [{ type: 'UNFOLLOW', onPress } as const]
  render(<List data={[{ data: [verse] }]} itemsCanSwipe rightSwipeActions={actions} />)

  const row = screen.getByLabelText('John 3:16, ESV')
  expect(row).toHaveProp('accessibilityActions', [{ name: 'UNFOLLOW', label: 'Following' }])
  fireEvent(row, 'accessibilityAction', { nativeEvent: { actionName: 'UNFOLLOW' } })
  expect(onPress).toHaveBeenCalledWith(verse)
})

it('shows an approved version by its known name with the badge, also when unavailable', () => {
  render(<ListItem row={{ ...verse, isTextOnly: true, available: false }} />)
  expect(screen.getByText('ESV')).toBeTruthy()
  expect(screen.getByTestId('verified-icon')).toBeTruthy()
  expect(screen.getByText('Not Available')).toBeTruthy()
})

it.each([
  [0.99, true, '90%'],
  [1, false, '100%'],
  [0.5, false, undefined],
] as const)(
  'fills a row downloaded to %f (running: %s) to %s',
  (percentageDownloaded, downloading, width) => {
    render(<ListItem row={{ ...verse, percentageDownloaded, downloading }} />)
    const fill = screen.queryByTestId('download-fill')
    if (width) expect(fill).toHaveStyle({ width })
    else expect(fill).toBeNull()
  },
)
