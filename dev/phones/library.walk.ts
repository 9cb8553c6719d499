import { goBack, openTab, signIn } from './support/steps'
import { test } from './support/test'

test.beforeEach(async ({ phone }) => {
  await signIn(phone)
  await openTab(phone, 'library')
})

test('a note is found, read and edited', async ({ phone }) => {
  await phone.press('library-notes')
  await phone.type('searchText', 'easter')
  await phone.press({ label: /Read again at Easter/ })
  await phone.press('note-options')
  await phone.press({ label: 'Edit Note' })
  await phone.type('note-text', 'Read again in spring')
  await phone.press('note-save')
  await phone.find({ text: 'Read again in spring', within: 'note-detail' })
})

test('highlights are narrowed to a colour, and a bookmark opens its verse', async ({ phone }) => {
  await phone.press('library-highlights')
  await phone.press('highlight-color-green')
  await phone.find({ label: /^John 3:30/ })
  await goBack(phone)

  await phone.press('library-bookmarks')
  await phone.press({ label: /^John 3:16/ })
  await phone.find('chapter-detail')
})
