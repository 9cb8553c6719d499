import { reconcileOrder } from './reconcileOrder'

test('a new order holds what another device has added, and nothing that it has deleted', () => {
  const loaded = [{ id: '1' }, { id: '2' }, { id: '3' }]
  const stored = [{ id: 1 }, { id: 3 }, { id: 4 }]
  expect(reconcileOrder(['3', '2', '1'], loaded, stored)).toEqual(['3', '1', '4'])
})
