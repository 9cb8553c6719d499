import type { Page } from '@playwright/test'
import { fillFields } from './support/accountSteps'
import {
  enterAsGuest,
  expectScreen,
  openTab,
  sendSignInForm,
  signIn,
  signOut,
  whenRequestEnds,
} from './support/steps'
import { expect, test } from './support/test'

/** Presses a button that leads to a provider's page, and makes the choice there. */
async function chooseAtProvider(page: Page, testID: string, choice?: string) {
  const opening = page.waitForEvent('popup')
  await page.locator(`[data-testid=${testID}]:not([aria-busy=true])`).click()
  const popup = await opening
  const closing = popup.waitForEvent('close')
  if (!choice) await popup.close()
  else await popup.getByRole('button', { name: choice }).click({ noWaitAfter: true })
  await closing
}

async function expectAccountOf(page: Page, name: string) {
  await openTab(page, 'account')
  await expect(page.getByTestId('account-edit-account')).toContainText(name)
}

test('the poster shows until the video plays, and the introduction can be paged', async ({
  page,
}) => {
  let letLoad = () => {}
  const mayLoad = new Promise<void>((resolve) => (letLoad = resolve))
  await page.route('**/*.mp4', async (route) => mayLoad.then(() => route.continue()))
  await page.goto('/', { waitUntil: 'domcontentloaded' })
  await expectScreen(page, 'Find Help. Find Truth.')
  await expect(page.getByTestId('landing-still')).toBeVisible()
  letLoad()
  await expect(page.getByTestId('landing-still')).toBeHidden()

  await page.getByText('Find Help. Find Truth.').hover()
  await page.mouse.down()
  await page.mouse.move(20, 600, { steps: 8 })
  await page.mouse.up()
  await expectScreen(page, 'My Bible')
  await page.getByRole('radio', { name: 'My Library' }).click()
  await expectScreen(page, 'My Library')
})

test('a new user is told what is wrong, signs up, and is known to chat support', async ({
  page,
  services,
}) => {
  await page.goto('/')
  await page.getByTestId('signUpButton').click()
  await page.getByTestId('password').fill('sample-pass-4')
  await page.getByTestId('confirmPassword').fill('another')
  await page.getByTestId('login-signup').click()
  await expect(page.getByRole('alert')).toHaveText([
    "Email can't be blank",
    'Password confirmation does not match Password',
  ])

  await page.getByTestId('email').fill('ann@example.org')
  await page.getByTestId('firstName').fill('Dana')
  await page.getByTestId('lastName').fill('Reed')
  await page.getByTestId('confirmPassword').fill('sample-pass-4')
  await page.getByTestId('emailUpdates').click()
  await page.getByTestId('login-signup').click()
  await expect(page.getByText('The email has already been taken.')).toBeVisible()
  await page.getByTestId('dialog-confirm').click()

  await page.getByTestId('email').fill('dana@example.org ')
  await page.getByTestId('login-signup').click()
  await expectAccountOf(page, 'Dana Reed')
  await expect
    .poll(() => services.requests('api/users'))
    .toEqual(
      expect.arrayContaining([
        expect.objectContaining({
          body: expect.objectContaining({ email: 'dana@example.org', subscribed: true }),
        }),
        expect.objectContaining({
          status: 200,
          body: expect.objectContaining({ freshchat_restore_id: expect.any(String) }),
        }),
      ]),
    )
})

test('a sign-up whose response was lost is completed by the next press', async ({
  page,
  services,
}) => {
  await page.goto('/')
  await page.getByTestId('signUpButton').click()
  await fillFields(page, { email: 'dana@example.org', firstName: 'Dana' })
  await fillFields(page, { password: 'sample-pass-4', confirmPassword: 'sample-pass-4' })
  await services.addRule({ path: '/society/api/users', break_off: true })
  await page.getByTestId('login-signup').click()
  await expect(page.getByTestId('dialog')).toContainText('An unknown error occurred')
  await page.getByTestId('dialog-confirm').click()
  await page.getByTestId('login-signup').click()
  await expectAccountOf(page, 'Dana')
})

test('a guest gets past a wrong password, an unresponsive service and no network, then signs in', async ({
  page,
  services,
  device,
}) => {
  async function expectDialog(text: string) {
    await expect(page.getByText(text)).toBeVisible()
    await page.getByTestId('dialog-confirm').click()
  }
  await enterAsGuest(page)
  await openTab(page, 'account')
  await expect(page.getByTestId('receiveReminders')).toBeDisabled()
  await expect(page.getByTestId('account-log-out')).toBeHidden()
  await page.getByTestId('unregistered-card-log-in').click()

  await page.getByTestId('email').fill('ben@example.org')
  await page.getByTestId('email').press('Enter')
  await expect(page.getByTestId('password')).toBeFocused()
  await page.getByTestId('password').fill('not-his')
  await page.getByTestId('password').press('Enter')
  await expectDialog('These credentials do not match our records.')
  await page.getByTestId('forgot-password').click()
  await expectDialog('An email has been sent to ben@example.org.')

  await services.addRule({ path: '*/login', drop: true })
  await sendSignInForm(page, 'ben')
  await expectDialog('An unknown error occurred')
  await device.goOffline()
  await sendSignInForm(page, 'ben')
  await expectDialog('Connect to a network')
  expect(await device.readStored('apiToken')).toBeNull()

  await device.goOnline()
  await sendSignInForm(page, 'ben')
  await expectScreen(page, 'My Account')
  await expect(page.getByTestId('account-edit-account')).toContainText('Ben Ode')
})

for (const provider of ['google', 'facebook']) {
  test(`a person signs up with ${provider}, and later in`, async ({ page }) => {
    await page.goto('/')
    await page.getByTestId('signUpButton').click()
    await expect(page.getByRole('button', { name: /Apple/ })).toHaveCount(0)
    await chooseAtProvider(page, `${provider}-sign-in`, 'Dana Reed')
    await expectAccountOf(page, 'Dana Reed')

    await signOut(page)
    await page.getByTestId('loginButton').click()
    await chooseAtProvider(page, `${provider}-sign-in`, 'Dana Reed')
    await expectAccountOf(page, 'Dana Reed')
  })
}

test('cancelling at the provider is no error; a provider is linked and unlinked', async ({
  page,
  services,
}) => {
  await page.goto('/')
  await page.getByTestId('loginButton').click()
  // A dialog after either would be in the way of the next press.
  await chooseAtProvider(page, 'facebook-sign-in', 'Cancel')
  await chooseAtProvider(page, 'facebook-sign-in')
  await chooseAtProvider(page, 'facebook-sign-in', 'Fail')
  await expect(page.getByText('Error logging in with Facebook.')).toBeVisible()
  await page.getByTestId('dialog-confirm').click()
  const body = { error: { message: 'The profile is locked.' } }
  await services.addRule({ path: '*facebook/me', status: 400, body })
  await chooseAtProvider(page, 'facebook-sign-in', 'Ann Lee')
  await expect(page.getByText(body.error.message)).toBeVisible()
  await page.getByTestId('dialog-confirm').click()
  expect(await services.requests('login')).toEqual([])

  await sendSignInForm(page, 'ann')
  await openTab(page, 'account')
  await expect(page.getByTestId('google-account')).toBeChecked()
  await chooseAtProvider(page, 'facebook-account', 'Ann Lee')
  await expect(page.getByTestId('facebook-account')).toBeChecked()
  await page.getByTestId('google-account').click()
  await expect(page.getByTestId('google-account')).not.toBeChecked()
  await expect(page.getByTestId('facebook-account')).toBeChecked()
})

test('what was begun at a provider is not finished for whoever signs in meanwhile', async ({
  page,
  services,
}) => {
  await signIn(page, 'ann')
  await openTab(page, 'account')
  await services.addRule({ path: '/outside/sign-in/*/token', times: 2, delay_ms: 6000 })
  const ends = ['facebook', 'google'].map((name) => whenRequestEnds(page, `${name}/token`))
  await chooseAtProvider(page, 'facebook-account', 'Ann Lee')
  await expect(page.getByTestId('facebook-account')).toBeDisabled()
  await signOut(page)

  await page.getByTestId('loginButton').click()
  await chooseAtProvider(page, 'google-sign-in', 'Ann Lee')
  await expect(page.getByTestId('google-sign-in')).toHaveAttribute('aria-busy', 'true')
  await sendSignInForm(page, 'ben')
  await expectAccountOf(page, 'Ben Ode')
  await Promise.all(ends)
  await expect(page.getByTestId('facebook-account')).toBeEnabled()
  await expectAccountOf(page, 'Ben Ode')
  expect(await services.requests('api/login')).toHaveLength(2)
  expect((await services.requests('api/accounts')).map(({ method }) => method)).not.toContain(
    'POST',
  )
})
