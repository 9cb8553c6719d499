import { getShownName } from './getShownName'

const long = { firstName: 'Alexandria', lastName: 'Montgomery' }

it.each([
  [long, 'Edit Account', 360, 'Alexandria Mo...'],
  [long, 'Edit Account', 414, 'Alexandria Montgom...'],
  [long, 'A label that fills the row', 360, ''],
  [{ firstName: 'Alexandria', lastName: 'Li' }, 'Edit Account', 360, 'Alexandria Li'],
  [{ firstName: null }, 'Edit Account', 360, ''],
])('shows %j beside "%s" at %i as "%s"', (user, label, width, shown) => {
  expect(getShownName(user, label, width)).toBe(shown)
})
