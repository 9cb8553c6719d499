import { openFirstChapter, signIn } from './support/steps'
import { test } from './support/test'

test('a dialog shows over a sheet, and the sheet is still there afterwards', async ({ phone }) => {
  await signIn(phone)
  await openFirstChapter(phone)
  await phone.press({ label: 'More...' })
  await phone.press({ label: 'Add to Playlist or Plan' })
  await phone.find('add-to-playlist')
  await phone.goOffline()

  await phone.press('add-to-playlist')
  await phone.press('dialog-confirm')
  await phone.expectGone('dialog')

  await phone.press('add-to-playlist')
  await phone.find('dialog')
  await phone.pressBack()
  await phone.expectGone('dialog')
  await phone.press('modal-backdrop')
  await phone.expectGone('add-to-playlist')
})
