import { registerDialog } from '@/core/dialog'
import { getReaderLocation } from '@/features/bible/bibleSelectors'
import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore, guest } from '@dev/testing/testStore'

import { openLink } from './openLink'

setUpLocalServices()

it('opens a chapter at once, and moves the reader back if there is none', async () => {
  const { dispatch, getState } = createTestStore({ user: guest })
  const location = () => getReaderLocation(getState())
  const before = location()
  const place = { bibleId: 'SPAR60', bookId: 'JHN', chapter: 99 }
  const explained = new Promise((resolve) => registerDialog({ show: resolve, hide() {} }))
  dispatch(openLink({ type: 'chapter', params: JSON.stringify(place) }))
  expect(location()).toMatchObject(place)
  await explained
  expect(location()).toMatchObject(before)
})
