import { goBack, openFirstChapter, signIn } from './support/steps'
import { test } from './support/test'

test.beforeEach(async ({ phone }) => {
  await signIn(phone)
  await openFirstChapter(phone)
})

test('a verse takes a bookmark and a note', async ({ phone }) => {
  await phone.press({ id: 'verse', index: 1 })
  await phone.press('bookmarkButton')
  await phone.find('verse-bookmark')

  await phone.press({ id: 'verse', index: 2 })
  await phone.press('view-notesButton')
  await phone.type('note-text', 'Héllo')
  await goBack(phone)
  await phone.press('dialog-confirm')
  await phone.find('verse-note')
})

test('in the formatted chapter, neighbouring highlights leave no gap', async ({ phone }) => {
  for (const index of [1, 2]) {
    await phone.press({ id: 'verse', index })
    await phone.press('markerButton')
    await phone.press({ label: 'Yellow' })
    await phone.expectGone('tooltipContainer')
  }
  await phone.expectGone('formatted-chapter')
  await phone.press({ label: /^(Settings|Text Options)$/i })
  await phone.press('chapter-settings-oneVersePerLine')
  await goBack(phone)
  const spaces = { type: 'RCTVirtualText', text: ' ', within: 'formatted-chapter' }
  await phone.waitFor('the highlighted space', () =>
    phone.views(spaces).some(({ props }) => props.backgroundColor),
  )
  await phone.press({ id: 'verse', within: 'formatted-chapter' })
  await phone.find('tooltipContainer')
})

test('the back button closes the verse menu first, then the reader', async ({ phone }) => {
  test.skip(phone.os !== 'android')
  await phone.press('verse')
  await phone.find('tooltipContainer')

  await phone.pressBack()
  await phone.expectGone('tooltipContainer')
  await phone.find('chapter-detail')

  await phone.pressBack()
  await phone.expectGone('chapter-detail')
})
