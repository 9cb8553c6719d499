import { users } from '@dev/journeys/support/steps'
import { chooseDate, goBack, openFirstChapter, openTab, signIn } from './support/steps'
import { expect, test } from './support/test'

test('the profile is edited with both pickers, and the account deleted', async ({
  phone,
  services,
}) => {
  await signIn(phone, 'ben')
  await openTab(phone, 'account')
  await phone.press('account-edit-account')
  await phone.type('firstName', 'Benno')
  await phone.press('country')
  await phone.type('searchText', 'Germ')
  await phone.press({ label: 'Germany' })
  await phone.press('birthday')
  await chooseDate(phone, new Date(1985, 11, 31, 23, 30))
  await phone.find({ label: 'Birthday, 12/31/1985' })
  await phone.press('edit-account-save')
  await phone.expectText('Benno Ode')
  expect((await services.requests('/users/1002')).at(-1)?.body).toMatchObject({
    profile: { country_id: 'DE', birthday: '1985-12-31 00:00:00' },
  })

  await phone.expectGone('edit-account-save')
  await phone.press('account-edit-account')
  await phone.press('account-delete')
  await phone.press('dialog-confirm')
  const dialog = await phone.find('password-dialog')
  const keyboardTop = phone.openKeyboard()
  await phone.waitFor('the dialog to make room for the keyboard', () => {
    const { pageY, height } = phone.frameOf(dialog)
    return pageY + height <= keyboardTop
  })
  await phone.type('password', users.ben.password)
  await phone.press({ id: 'dialog-confirm', within: 'password-dialog' })
  await phone.find('loginButton')
})

test("Android's navigation bar suits what lies under it, and makes room for a film", async ({
  phone,
}) => {
  test.skip(phone.os !== 'android')
  const expectBar = (style: string, hidden: boolean) =>
    phone.waitFor(`a bar with the style "${style}", hidden ${hidden}`, () => {
      const { navigationBar } = phone.native.device
      return navigationBar.style === style && navigationBar.hidden === hidden
    })

  await signIn(phone)
  await openTab(phone, 'account')
  await phone.press('dark-mode-toggle')
  // The tab bar is dark in both themes.
  await expectBar('light', false)
  await openFirstChapter(phone)
  await expectBar('dark', false)
  phone.replaceWindow()
  await phone.find('verse')
  await expectBar('dark', false)
  phone.openUrl('https://links.example.org/l/jesus-film')
  await phone.find('film-play-button')
  await expectBar('dark', false)
  await phone.press('film-play-button')
  await expectBar('light', true)
  await phone.press('video-player-back')
  await expectBar('dark', false)
})

test('the password, about, rating and language screens open', async ({ phone }) => {
  await signIn(phone)
  await openTab(phone, 'account')
  await phone.press('account-reset-password')
  await phone.find('oldPassword')
  await goBack(phone)
  await phone.press('account-about-bible')
  await phone.find('about-learn-more')
  await goBack(phone)

  await phone.press('account-rate-app')
  await phone.press('rate-dislike')
  await phone.type('rate-feedback', 'More films')
  await phone.press('rate-like')
  await phone.press('rate-confirm')
  await phone.waitFor('the store page', () => phone.native.links.opened.length === 1)

  await phone.press('account-display-language')
  await phone.press({ label: /^Azerbaijani/ })
  await phone.press('dialog-confirm')
  await phone.expectText('Hesabım')
})
