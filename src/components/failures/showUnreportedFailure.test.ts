import { registerDialog } from '@/core/dialog'
import { setUpLocalServices } from '@dev/testing/localServices'

import { showUnreportedFailure } from './showUnreportedFailure'

const services = setUpLocalServices()

it.each([
  ['a connection without data', true, 'No Network Connection'],
  ['a service that does not respond', false, 'An unknown error occurred, please try again.'],
])('names %s, whatever the device says of its connection', async (_, isDead, text) => {
  await services.setOffline(isDead)
  const shown = await new Promise((show) => {
    registerDialog({ show, hide: jest.fn() })
    showUnreportedFailure({ message: 'Network request failed' }, 'Bookmark')
  })
  expect(shown).toEqual({ title: 'Bookmark', supportingText: text })
})
