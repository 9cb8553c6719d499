import { type DateTimeOptions, toDateTimeRequest } from './toDateTimeRequest'

const now = new Date(2024, 5, 15, 12)
const july = new Date(2024, 6, 1)

it.each<[string, DateTimeOptions, Date]>([
  ['now without a value', { value: '' }, now],
  ['now when the value is no date', { value: 'soon' }, now],
  ['the local day of a bare date', { value: '1990-03-09' }, new Date(1990, 2, 9)],
  ['the earliest date allowed', { minimumDate: july }, july],
  ['the latest date allowed', { value: july, maximumDate: now.getTime() }, now],
  ['1900 at the earliest', { value: '1850-01-01' }, new Date(1900, 0, 1)],
])('the picker opens on %s', (_, options, expected) => {
  jest.useFakeTimers({ now })
  expect(toDateTimeRequest(options).initialDate).toEqual(expected)
})
