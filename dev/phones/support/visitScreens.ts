import type { Phone } from './createPhone'
import type { Target } from './findViews'
import { goBack, openTab, signIn } from './steps'

/** Goes through the main screens of a freshly installed app, and calls `show` on each. */
export async function visitScreens(phone: Phone, show: (name: string) => Promise<void>) {
  /** Shows the screen that a button opens, does what there is to do on it, and goes back. */
  async function visit(name: string, button: Target, goOn?: () => Promise<void>) {
    await phone.press(button)
    await show(name)
    await goOn?.()
    await goBack(phone)
  }

  await phone.find('loginButton')
  await show('landing')
  await visit('sign-in', 'loginButton')
  await signIn(phone)

  await phone.find('bible-list-item')
  await show('discover')
  // The samples have collections only in English and Spanish.
  if (phone.views('discover-collections').length > 0) await visit('collection', { label: 'Easter' })
  await visit('decision', 'discover-donate')
  await phone.scroll('discover-screen', 2000)
  await show('discover-end')
  phone.openUrl('https://links.example.org/l/gospel-films')
  await phone.find({ id: 'list-item', within: 'film-detail' })
  await show('films')
  await goBack(phone)

  await openTab(phone, 'bible')
  await show('bible')
  await visit('select-bible', 'my-bible-select')
  await phone.press('book-JHN')
  await show('chapters')
  await phone.press({ text: '3', within: 'chapterList' })
  await show('verses')
  await phone.press({ text: '1', within: 'verse-list' })
  await phone.find('verse')
  await show('reader')
  await phone.press({ id: 'verse', index: 1 })
  await phone.find('tooltipContainer')
  await show('verse-menu')
  await phone.press({ id: 'verse', index: 1 })
  await phone.press({ label: /./, within: 'mini-player', index: -1 })
  await show('reader-menu')
  await phone.press('modal-backdrop')
  await phone.press({ label: /./, within: 'reader-header' })
  await goBack(phone)
  await goBack(phone)

  await openTab(phone, 'library')
  await show('library')
  await visit('notes', 'library-notes', async () => {
    await visit('note', { label: /Sample note 40/ })
  })
  await visit('bookmarks', 'library-bookmarks')
  await visit('highlights', 'library-highlights')
  await visit('downloads', 'library-downloads')
  await visit('playlists', 'library-playlists', async () => {
    await visit('new-playlist', 'add-playlist')
    await visit('playlist', { label: /^alpha of love/ }, async () => {
      await phone.press('playlist-play')
      await phone.find('verse')
      await show('playlist-reader')
      await phone.press('reader-leave')
    })
  })
  await visit('plans', 'library-plans', async () => {
    await visit('new-plan', 'add-plan')
    await visit('plan', { label: /^Love in two days/ })
  })

  await openTab(phone, 'account')
  await show('account')
  await visit('edit-account', 'account-edit-account')
  await visit('new-password', 'account-reset-password')
  await visit('chapter-settings', 'account-chapter-settings')
  await visit('languages', 'account-display-language')
  await visit('about', 'account-about-bible')
  await phone.scroll({ type: /ScrollView/, index: -1 }, 2000)
  await show('account-end')
}
