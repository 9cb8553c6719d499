import { expect, type Locator, type Page, type Request } from '@playwright/test'
import type { Switches } from '@dev/testing/switches'

export type Tab = 'discover' | 'bible' | 'library' | 'account'

/** Starts the app for the first time and goes on to the tabs without an account. */
export async function enterAsGuest(page: Page) {
  await page.goto('/')
  await page.getByTestId('createAccountLaterButton').click()
  await expect(page.getByTestId('tab-discover')).toBeVisible()
}

/** The sample users' e-mail addresses and passwords. */
export const users = {
  ann: { email: 'ann@example.org', password: 'sample-pass-1' },
  ben: { email: 'ben@example.org', password: 'sample-pass-2' },
  cleo: { email: 'cleo@example.org', password: 'sample-pass-3' },
}

/** Fills in the sign-in form that is open, and sends it. */
export async function sendSignInForm(page: Page, user: keyof typeof users) {
  await page.getByTestId('email').fill(users[user].email)
  await page.getByTestId('password').fill(users[user].password)
  await page.getByTestId('login-signup').click()
}

/** Otherwise the app also saves the id of the user's support conversation after the sign-in. */
export const silenceChat = (services: Switches) =>
  services.addRule({ path: '/outside/chat/user', status: 503, times: 0 })

/** Starts the app, unless it shows the landing screen already, and signs in by e-mail. */
export async function signIn(page: Page, user: keyof typeof users = 'ann') {
  if (page.url() === 'about:blank') await page.goto('/')
  await page.getByTestId('loginButton').click()
  await sendSignInForm(page, user)
  await expect(page.getByTestId('tab-discover')).toBeVisible()
  // The history steps back over the form a moment later, which would abort a `goto`.
  await page.waitForFunction('!history.state?.depth')
}

export async function signOut(page: Page) {
  await openTab(page, 'account')
  await page.getByTestId('account-log-out').click()
  await expect(page.getByTestId('loginButton')).toBeVisible()
}

export async function openTab(page: Page, tab: Tab) {
  await page.getByTestId(`tab-${tab}`).click()
  await expect(page.getByTestId(`tab-${tab}`)).toHaveAttribute('aria-selected', 'true')
}

/** A locator's `click` and `tap` wait for this by themselves; raw mouse and touch input does not. */
export const waitForSlide = (page: Page) => expect(page.getByTestId('slide-shield')).toHaveCount(0)

/**
 * Holds the target until the long press has had its effect: a busy page takes a press of any fixed
 * length for a short one.
 */
export async function longPress(page: Page, target: Locator, effect: Locator) {
  await expect(target).toBeEnabled()
  await target.hover()
  await page.mouse.down()
  await expect(effect).toBeVisible()
  await page.mouse.up()
}

/** Waits for the screen with this title; covered screens have no role. */
export async function expectScreen(page: Page, title: string) {
  await expect(page.getByRole('heading', { name: title, exact: true })).toBeInViewport({ ratio: 1 })
  await waitForSlide(page)
}

/**
 * The browser's back button, once the app's timer has matched the history to the last step. Pressed
 * in the page: `page.goBack` is lost while the app is still taking a step back by itself.
 */
export async function pressBrowserBack(page: Page) {
  await page.evaluate(() => new Promise((resolve) => setTimeout(resolve, 50)))
  const moved = page.waitForEvent('framenavigated')
  await page.evaluate(() => void setTimeout(() => history.back()))
  await moved
}

/**
 * A short link as another user's app would have made it. A string for `params` is sent as it is.
 */
export async function makeLink(services: Switches, type: string, params?: object | string) {
  const response = await fetch(`${services.url}/outside/links`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({
      canonical_id: `${type}-1`,
      title: ' ',
      description: ' ',
      feature: type.toUpperCase(),
      metadata: { type, params: typeof params === 'object' ? JSON.stringify(params) : params },
    }),
  })
  const { url } = (await response.json()) as { url: string }
  return url
}

/** The attributes of each analytics event of this name that has arrived. */
export async function sentEvents(services: Switches, name: string) {
  const { analytics } = await services.outbox()
  return (analytics as { name: string; attributes: Record<string, string> }[])
    .filter((event) => event.name === name)
    .map((event) => event.attributes)
}

/** Pushes a message and taps its notification. The journey needs the permission "notifications". */
export async function tapPushedLink(page: Page, services: Switches, deeplink: string) {
  const banner = page.getByTestId('notification-banner')
  // A message that is sent before the app listens is lost.
  await expect(async () => {
    await services.push({ title: 'New', body: 'Have a look', additional_data: { deeplink } })
    await expect(banner).toBeVisible({ timeout: 1000 })
  }).toPass()
  await banner.click()
}

/** Chromium may report a request whose body was read as a stream as aborted, so either end counts. */
export const whenRequestEnds = (page: Page, urlPart: string | RegExp) =>
  new Promise<void>((resolve) => {
    const onEnd = (request: Request) => request.url().match(urlPart) && resolve()
    page.on('requestfinished', onEnd).on('requestfailed', onEnd)
  })

/** Changes the interface language in the Account tab. */
export async function chooseLanguage(page: Page, name: string) {
  await openTab(page, 'account')
  await page.getByTestId('account-display-language').click()
  const list = page.getByTestId('display-languages')
  const row = list.getByRole('button', { name: new RegExp(`^${name},`) })
  await expect(list.getByRole('button').first()).toBeVisible()
  await expect(async () => {
    if (!(await row.isVisible())) {
      await list.hover()
      await page.mouse.wheel(0, 400)
    }
    await expect(row).toBeVisible({ timeout: 500 })
  }).toPass()
  await row.click()
  await page.getByTestId('dialog-confirm').click()
}
