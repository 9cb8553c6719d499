import { reconcileOrder } from './reconcileOrder'

test('a new order holds what another device has added, and nothing that it has deleted', () => {
  const stored = [{ id: 1 }, { id: 2 }, { id: 3 }, { id: 4 }]
  expect(reconcileOrder(stored, ['3', '5', '1'], ['2'])).toEqual(['3', '1', '4'])
})
