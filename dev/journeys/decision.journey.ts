/*
 * Follows a decision from Discover through the name dialog to the church screen, and then checks
 * where it turns up again: after a reload, after signing up or signing in, and not for the next
 * guest. The page clock is set before each test, so the dates shown are known in advance. Counting
 * the `decisionMade` events shows that a success is reported once and a failed attempt not at all.
 */
import type { Page } from '@playwright/test'
import type { Switches } from '@dev/testing/switches'

import { fillFields } from './support/accountSteps'
import { enterAsGuest, expectScreen, openTab, sentEvents, signIn, signOut } from './support/steps'
import { expectSaved } from './support/storedState'
import { expect, test } from './support/test'

/**
 * The decision is reported as a `buttonTap` event and differs from other taps only by its name, so
 * the events are filtered after fetching.
 */
const countReported = async (services: Switches) =>
  (await sentEvents(services, 'buttonTap')).filter(({ name }) => name === 'decisionMade').length

const openDecision = (page: Page) => page.getByTestId('discover-donate').click()

// Months count from 0, so 2 is March and the date reads 03/04/2024. Noon leaves hours on both
// sides before a difference in time zone could change the day.
test.beforeEach(({ page }) => page.clock.install({ time: new Date(2024, 2, 4, 12) }))

test("a guest's decision is found again after a restart", async ({ page, device, services }) => {
  await enterAsGuest(page)
  await openDecision(page)
  await expectScreen(page, 'God Loves You')
  await expect(page.getByText(/^But God commends his own love/)).toBeVisible()

  await device.goOffline()
  // Offline, the tap is answered by the snackbar, so the button is tapped again once the
  // connection is back.
  await page.getByTestId('accept-jesus-today').click()
  await expect(page.getByTestId('account-snackbar')).toHaveText('No Network Connection')
  await device.goOnline()

  await page.getByTestId('accept-jesus-today').click()
  await page.getByTestId('decision-name').fill('Dana')
  // The name is typed before cancelling and not again afterwards. It appears in the final
  // sentence, so the draft has to outlive a cancelled dialog.
  await page.getByTestId('cancel-jesus-decision').click()
  await page.getByTestId('accept-jesus-today').click()
  await page.getByTestId('accept-jesus-decision').click()
  await expectScreen(page, 'Seeking A Local Church')
  await expect.poll(() => countReported(services)).toBe(1)

  // The reload must wait for the name to be stored, or it could cut the saving short.
  await expectSaved(device, 'Dana')
  await page.reload()
  await expect(page.getByRole('heading', { name: 'I accepted Jesus on 03/04/2024' })).toBeVisible()
  await openDecision(page)
  await expect(page.getByText('Dana accepted Jesus Christ on 03/04/2024')).toBeVisible()
})

test("a guest's decision goes along when they sign up, and is not shown to the next guest", async ({
  page,
}) => {
  // A locator is looked up afresh at each use, so this one serves both for the heading that must
  // appear and for the one that must not.
  const made = page.getByRole('heading', { name: 'I accepted Jesus on 03/04/2024' })
  await enterAsGuest(page)
  await openDecision(page)
  await page.getByTestId('accept-jesus-today').click()
  await page.getByTestId('decision-name').fill('Dana')
  await page.getByTestId('accept-jesus-decision').click()
  await expectScreen(page, 'Seeking A Local Church')
  await page.getByTestId('nav-button-back').click()

  await openTab(page, 'account')
  await page.getByTestId('unregistered-card-sign-up').click()
  await fillFields(page, {
    email: 'dana@example.org',
    firstName: 'Dana',
    lastName: 'Reed',
    password: 'sample-pass-4',
    confirmPassword: 'sample-pass-4',
  })
  await page.getByTestId('login-signup').click()
  await openTab(page, 'discover')
  await expect(made).toBeVisible()

  await signOut(page)
  await page.getByTestId('createAccountLaterButton').click()
  // Discover has to be visible first, because the zero count would also pass on a page that is
  // still empty.
  await expect(page.getByTestId('discover-donate')).toBeVisible()
  await expect(made).toHaveCount(0)
})

test("a user's decision waits in the dialog until it is saved", async ({
  page,
  device,
  services,
}) => {
  const dialog = page.getByTestId('decision-modal')
  const accept = () => page.getByTestId('accept-jesus-decision').click()
  await signIn(page, 'ben')
  await openDecision(page)
  await page.getByTestId('accept-jesus-today').click()
  await page.getByTestId('decision-name').fill('Benjamin')

  // A dropped request carries no message, so a general one is shown. A refusal with status 422
  // must show the server's own words.
  for (const [fault, message] of [
    [{ drop: true }, 'An unknown error occurred'],
    [
      { status: 422, body: { error: { message: 'The name is too long.' } } },
      'The name is too long.',
    ],
  ] as const) {
    // The rules are not cleared later, so each must be used up by its own attempt for the last one
    // to succeed.
    await services.addRule({ method: 'PUT', path: '/society/api/users/*', ...fault })
    await accept()
    await expect(page.getByTestId('dialog')).toContainText(message)
    await page.getByTestId('dialog-confirm').click()
    await expect(dialog.getByRole('alert')).toHaveCount(0)
  }
  expect(await countReported(services)).toBe(0)

  await device.goOffline()
  await accept()
  // The lost connection is told inside the decision dialog, unlike the two faults above, and must
  // vanish without a tap when the connection returns.
  await expect(dialog.getByRole('alert')).toContainText('No Network Connection')

  await device.goOnline()
  await expect(dialog.getByRole('alert')).toHaveCount(0)
  // The name was typed once, before all the failed attempts. Finding it after the next sign-in
  // shows that the dialog kept it throughout.
  await accept()
  await expectScreen(page, 'Seeking A Local Church')
  await expect.poll(() => countReported(services)).toBe(1)

  await page.getByTestId('nav-button-back').click()
  await signOut(page)
  await signIn(page, 'ben')
  await openDecision(page)
  await expect(page.getByText('Benjamin accepted Jesus Christ on 03/04/2024')).toBeVisible()
})

test('a decision counts without a name', async ({ page }) => {
  await enterAsGuest(page)
  await openDecision(page)
  await page.getByTestId('accept-jesus-today').click()
  await page.getByTestId('accept-jesus-decision').click()
  await expectScreen(page, 'Seeking A Local Church')
  // The sentence begins with "I" where a name would stand. It can occur more than once in the
  // page, and without `last` several matches would be an error.
  await expect(page.getByText('I accepted Jesus on 03/04/2024').last()).toBeVisible()
})

test('without the service, the verses come from the interface texts', async ({
  page,
  services,
}) => {
  await services.addRule({ path: '*/follow_jesus_verses', drop: true, times: 0 })
  await enterAsGuest(page)
  await openDecision(page)
  // One logged request shows that the service was asked before the built-in texts were used.
  await expect.poll(() => services.requests('follow_jesus_verses')).toHaveLength(1)
  await expect(page.getByText(/^For God so loved the world/)).toBeVisible()
  await expect(page.getByText('John 3:16')).toBeVisible()
})
