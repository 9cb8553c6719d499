/*
 * Drives the account tab's screens from the outside: password, feedback, the about page and the
 * display language. The tests provoke failures through service rules or by going offline, then
 * check what the user sees. Where a result leaves the page, they look in the services' outbox, at
 * the browser's tabs or at the number of page loads.
 */
import { fillFields } from './support/accountSteps'
import {
  enterAsGuest,
  expectScreen,
  openTab,
  signIn,
  signOut,
  users,
  chooseLanguage,
} from './support/steps'
import { expect, test } from './support/test'

// One form goes through invalid input, a wrong current password, a reset email and success,
// without being left in between.
test('the password changes only with the right current one', async ({ page, services }) => {
  const save = page.getByTestId('reset-password')
  await signIn(page)
  // Holds the answer back for three seconds, long enough to find the Google button disabled while
  // it is awaited.
  await services.addRule({ path: '*/accounts', delay_ms: 3000 })
  await openTab(page, 'account')
  await expect(page.getByTestId('google-account')).toBeDisabled()
  await page.getByTestId('account-reset-password').click()
  await fillFields(page, { oldPassword: 'not-the-password', newPassword: 'short' })
  // 'short' has 5 characters where 8 are needed, but no alert may appear while the confirmation is
  // still empty.
  await expect(page.getByRole('alert')).toHaveCount(0)
  await fillFields(page, { confirmPassword: 'other' })
  await expect(page.getByRole('alert')).toHaveText([
    'The password must be at least 8 characters.',
    'Password confirmation does not match New Password',
  ])
  await expect(save).toBeDisabled()

  // The new password is valid now and the current one still wrong, so the refusal has to come from
  // the service.
  await fillFields(page, { newPassword: 'a-new-password', confirmPassword: 'a-new-password' })
  await save.click()
  await expect(page.getByTestId('dialog')).toContainText(/credentials|password/i)
  await expect(page.getByTestId('dialog')).not.toContainText('successfully')
  await page.getByTestId('dialog-confirm').click()

  await page.getByTestId('forgot-password').click()
  await expect(page.getByText(`An email has been sent to ${users.ann.email}`)).toBeVisible()
  // The dialog alone would not prove it; the outbox shows that exactly one email was sent.
  expect((await services.outbox()).password_emails).toHaveLength(1)
  await page.getByTestId('dialog-confirm').click()

  // Just the current password is filled in again, so the new one and its confirmation must have
  // survived the refusal and the email.
  await fillFields(page, { oldPassword: users.ann.password })
  await save.click()
  await expect(page.getByText('Password successfully changed.')).toBeVisible()
  await page.getByTestId('dialog-confirm').click()

  // Signing in with the new password proves that the service stored it.
  await signOut(page)
  await page.getByTestId('loginButton').click()
  await fillFields(page, { email: users.ann.email, password: 'a-new-password' })
  await page.getByTestId('login-signup').click()
  await expect(page.getByTestId('tab-discover')).toBeVisible()
})

test('feedback survives a failure and reaches support; a review opens the store once', async ({
  page,
  context,
  services,
}) => {
  await enterAsGuest(page)
  await openTab(page, 'account')
  await page.getByTestId('account-rate-app').click()
  await expect(page.getByTestId('rate-confirm')).toHaveCount(0)
  await page.getByTestId('rate-dislike').click()
  await page.getByTestId('rate-feedback').fill('More films, please')
  // Switching to the other answer and back must not lose the text, which the outbox confirms
  // below.
  await page.getByTestId('rate-like').click()
  await page.getByTestId('rate-dislike').click()
  await expect(page.getByTestId('rate-confirm')).toHaveText('Send')
  // The rule has to be used up by the first press, since the second is expected to succeed with
  // the same text.
  await services.addRule({ path: '/outside/chat/messages', status: 503 })
  await page.getByTestId('rate-confirm').click()
  await expect(page.getByRole('alert')).toBeVisible()
  await page.getByTestId('rate-confirm').click()
  await expect(page.getByTestId('rate-dialog')).toHaveCount(0)
  // One entry means that the failed attempt left no message behind.
  expect((await services.outbox()).chat_messages).toEqual([
    { tag: 'user-feedback-review', text: 'More films, please' },
  ])

  await page.getByTestId('account-rate-app').click()
  await page.getByTestId('rate-like').click()
  // A double press must open a single store tab, so the list of tabs has to hold the app and one
  // store page.
  await page.getByTestId('rate-confirm').dblclick()
  await expect(page.getByTestId('rate-dialog')).toHaveCount(0)
  // Polled because a new tab may not have its address yet when it appears.
  await expect
    .poll(() => context.pages().map((tab) => new URL(tab.url()).pathname))
    .toEqual(['/', '/outside/site/store'])
})

test('the about page opens in the browser, but not offline', async ({ page, context, device }) => {
  await enterAsGuest(page)
  await openTab(page, 'account')
  await page.getByTestId('account-about-bible').click()
  await expect(page.getByText('It is our pleasure to present you')).toBeVisible()
  await device.goOffline()
  // Offline, a message takes the place of the question that is confirmed further down.
  await page.getByTestId('about-learn-more').click()
  await expect(page.getByTestId('snackbar')).toHaveText('No Network Connection')

  await device.goOnline()
  await page.getByTestId('about-learn-more').click()
  // The wait starts before the press, since the tab could otherwise open before anyone listens.
  const opened = context.waitForEvent('page')
  await page.getByTestId('dialog-confirm').click()
  await expect(await opened).toHaveURL(/\/site\/about$/)
})

test('offline, a change of language says why it does not happen', async ({ page, device }) => {
  await enterAsGuest(page)
  await openTab(page, 'account')
  await page.getByTestId('account-display-language').click()
  await page.getByRole('button', { name: /^Danish/ }).click()
  // The language is picked while still online, so it is the update itself that meets the missing
  // network.
  await device.goOffline()
  await page.getByRole('button', { name: 'Update' }).click()
  await expect(page.getByText('Connect to a network')).toBeVisible()
})

test('the language changes at once, and the direction with a restart', async ({ page }) => {
  // Counts page loads to tell a change in place from a restart.
  let starts = 0
  page.on('load', () => starts++)
  await enterAsGuest(page)
  await openTab(page, 'bible')
  await expectScreen(page, 'My Bible')

  await chooseLanguage(page, 'German')
  await expectScreen(page, 'Mein Konto')
  await expect(page.getByTestId('tab-discover')).toHaveAccessibleName('Entdecken')
  await openTab(page, 'bible')
  await expectScreen(page, 'Meine Bibel')
  // German runs left to right like English, so the first load is still the only one.
  expect(starts).toBe(1)

  await chooseLanguage(page, 'Arabic Standard')
  await expectScreen(page, 'اكتشف')
  await expect(page.getByTestId('tab-discover')).toHaveCSS('direction', 'rtl')

  await chooseLanguage(page, 'English')
  await expectScreen(page, 'Discover')
  await expect(page.getByTestId('tab-discover')).toHaveCSS('direction', 'ltr')
  // Arabic turns the direction and English turns it back, which adds two loads to the first.
  expect(starts).toBe(3)
})
