import type { Page } from '@playwright/test'
import type { Switches } from '@dev/testing/switches'
import { fillFields, openAccountForm, saveAccountForm } from './support/accountSteps'
import { askService } from './support/planSteps'
import {
  makeLink,
  pressBrowserBack,
  sendSignInForm,
  signIn,
  signOut,
  silenceChat,
  tapPushedLink,
  users,
} from './support/steps'
import { readTrees } from './support/storedState'
import { expect, test } from './support/test'

test.use({ permissions: ['notifications'] })

test.beforeEach(({ services }) => silenceChat(services))

const UNKNOWN_ERROR = 'An unknown error occurred, please try again.'

/** The records that the form has sent. */
async function sentRecords(services: Switches) {
  const requests = await services.requests('/users/1001')
  return requests.flatMap(({ method, body }) => (method === 'PUT' ? [body] : []))
}

test('edits made online and offline are there after a new sign-in', async ({ page, device }) => {
  await signIn(page)
  await openAccountForm(page)
  await expect(page.getByTestId('address')).toHaveValue('1 Main St')
  await page.getByTestId('country').click()
  await page.getByTestId('searchText').fill('xyz')
  await expect(page.getByText('No Results Found')).toBeVisible()
  await page.getByTestId('searchText').fill('germ')
  await page.getByRole('radio', { name: 'Germany' }).click()
  await fillFields(page, { lastName: 'Berg' })
  await saveAccountForm(page)

  await device.goOffline()
  await openAccountForm(page)
  await expect(page.getByTestId('account-delete')).toBeDisabled()
  await fillFields(page, { city: 'Bonn' })
  await saveAccountForm(page)
  await expect.poll(() => readTrees(device)).toContain('updateUser')
  await device.goOnline()
  await expect.poll(() => readTrees(device)).not.toContain('updateUser')

  await signOut(page)
  await signIn(page)
  await openAccountForm(page)
  await expect(page.getByTestId('lastName')).toHaveValue('Berg')
  await expect(page.getByTestId('city')).toHaveValue('Bonn')
  await expect(page.getByTestId('country')).toHaveAccessibleName('Country, Germany')
})

test('an invalid or failed save keeps the form, and a second press sends nothing', async ({
  page,
  services,
}) => {
  await signIn(page)
  await openAccountForm(page)
  await fillFields(page, { firstName: ' ', email: 'ann@', zip: '1234', city: 'Bonn' })
  await page.getByTestId('edit-account-save').click()
  await expect(page.getByRole('alert')).toHaveText([
    "First Name can't be blank",
    'Invalid email address',
    'Postal Code is invalid',
  ])
  await expect(page.getByTestId('firstName')).toBeFocused()
  expect(await sentRecords(services)).toEqual([])

  await fillFields(page, { firstName: 'Ann', email: 'ann@example' })
  await expect(page.getByRole('alert')).toHaveText([
    'Invalid email address',
    'Postal Code is invalid',
  ])
  await fillFields(page, { email: users.ann.email, zip: '' })
  await expect(page.getByRole('alert')).toHaveCount(0)
  await services.setOffline(true)
  await page.getByTestId('edit-account-save').click()
  await expect(page.getByText('No Network Connection')).toBeVisible()
  await page.getByTestId('dialog-confirm').click()

  await services.setOffline(false)
  await services.clearRequests()
  await services.addRule({ method: 'PUT', path: '*/users/1001', delay_ms: 500 })
  await page.getByTestId('edit-account-save').dblclick()
  await expect(page.getByTestId('edit-account-save')).toHaveCount(0)
  expect(await sentRecords(services)).toMatchObject([{ profile: { city: 'Bonn' } }])
})

for (const timezoneId of ['Pacific/Auckland', 'America/Los_Angeles']) {
  test.describe(timezoneId, () => {
    test.use({ timezoneId })

    test('a birthday stays the same day however often it is saved', async ({ page, services }) => {
      await signIn(page)
      await openAccountForm(page)
      await expect(page.getByTestId('birthday')).toHaveAccessibleName('Birthday, 05/01/1990')
      await page.getByTestId('birthday').click()
      await page.getByTestId('dt-input').fill('1985-12-31')
      await page.getByTestId('dt-save-button').click()
      await saveAccountForm(page)
      await openAccountForm(page)
      await expect(page.getByTestId('birthday')).toHaveAccessibleName('Birthday, 12/31/1985')
      await saveAccountForm(page)

      expect(await sentRecords(services)).toMatchObject([
        { profile: { birthday: '1985-12-31 00:00:00' } },
      ])
    })
  })
}

test('the form asks before it drops changes, however it is left', async ({ page, services }) => {
  const dialog = page.getByTestId('dialog')
  await signIn(page)
  await openAccountForm(page)
  await page.getByTestId('nav-button-close').click()
  await expect(page.getByTestId('edit-account-save')).toHaveCount(0)
  await openAccountForm(page)
  await fillFields(page, { city: 'Bonn' })
  await pressBrowserBack(page)
  await expect(dialog).toContainText('Would you like to save')
  await page.getByTestId('dialog-cancel').click()
  await expect(page.getByTestId('edit-account-save')).toHaveCount(0)
  expect(await sentRecords(services)).toEqual([])

  await openAccountForm(page)
  await fillFields(page, { city: 'Bonn', zip: '1' })
  await page.getByTestId('nav-button-close').click()
  await dialog.getByTestId('dialog-confirm').click()
  await expect(page.getByRole('alert')).toHaveText('Postal Code is invalid')
  await fillFields(page, { zip: '53111' })
  await page.getByTestId('nav-button-close').click()
  await dialog.getByTestId('dialog-confirm').click()
  await expect(page.getByTestId('edit-account-save')).toHaveCount(0)
  expect(await sentRecords(services)).toMatchObject([{ profile: { city: 'Bonn', zip: '53111' } }])
})

test('changes that were not saved are back after the failure, or after the sign-in', async ({
  page,
  services,
}) => {
  await signIn(page)
  await openAccountForm(page)
  await fillFields(page, { city: 'Bonn' })
  await services.addRule({ method: 'PUT', path: '*/users/1001', delay_ms: 2000, status: 503 })
  await page.getByTestId('edit-account-save').click()
  await page.getByTestId('nav-button-close').click()
  await expect(page.getByTestId('edit-account-save')).toHaveCount(0)
  await expect(page.getByTestId('dialog')).toContainText(UNKNOWN_ERROR)
  await page.getByTestId('dialog-confirm').click()
  await expect(page.getByTestId('city')).toHaveValue('Bonn')

  await services.expireTokens(1001)
  await page.getByTestId('edit-account-save').click()
  await expect(page.getByTestId('dialog')).toContainText('Your session has ended')
  await page.getByTestId('dialog-confirm').click()
  await page.getByTestId('loginButton').click()
  await sendSignInForm(page, 'ann')
  await expect(page.getByTestId('city')).toHaveValue('Bonn')
  await expect(page.getByTestId('address')).toHaveValue('1 Main St')
  await saveAccountForm(page)
  expect((await sentRecords(services)).at(-1)).toMatchObject({ profile: { city: 'Bonn' } })
})

test('a saved form closes also behind another screen', async ({ page, services }) => {
  const film = { path: 'https://example.org/mark.m3u8' }
  const link = await makeLink(services, 'video', { film })
  await signIn(page)
  await openAccountForm(page)
  await fillFields(page, { city: 'Bonn' })
  await services.addRule({ method: 'PUT', path: '*/users/1001', delay_ms: 2000 })
  await page.getByTestId('edit-account-save').click()
  const saved = page.waitForResponse((response) => response.request().method() === 'PUT')
  await tapPushedLink(page, services, link)
  await expect(page.getByTestId('video-player')).toBeVisible()
  await saved

  await pressBrowserBack(page)
  await page.getByTestId('tab-account').click()
  await expect(page.getByTestId('account-log-out')).toBeVisible()
  await expect(page.getByTestId('edit-account-save')).toHaveCount(0)
})

test('signing out waits for a form that was closed while it was being saved', async ({
  page,
  services,
}) => {
  await signIn(page)
  await openAccountForm(page)
  await fillFields(page, { city: 'Bonn' })
  await services.addRule({ path: '*/token/validate', delay_ms: 2000 })
  await page.getByTestId('edit-account-save').click()
  await page.getByTestId('nav-button-close').click()
  await signOut(page)
  expect((await sentRecords(services)).at(-1)).toMatchObject({ profile: { city: 'Bonn' } })
})

async function confirmDeletion(page: Page) {
  await page.getByTestId('account-delete').click()
  await page.getByTestId('dialog').getByTestId('dialog-confirm').click()
}

test('an account without a linked sign-in is deleted with its password', async ({
  page,
  services,
}) => {
  const dialog = page.getByTestId('password-dialog')
  async function sendPassword(password: string) {
    await dialog.getByTestId('password').fill(password)
    await dialog.getByTestId('dialog-confirm').click()
  }

  await signIn(page, 'ben')
  await openAccountForm(page)
  await confirmDeletion(page)
  await sendPassword('')
  await expect(dialog.getByRole('alert')).toHaveText("Password can't be blank")
  await sendPassword('not-the-password')
  await page.getByRole('button', { name: 'OK' }).click()

  // A 401 without the usual message could also mean that the token has expired, so the app checks it.
  await services.addRule({ method: 'DELETE', path: '*/users', status: 401 })
  await confirmDeletion(page)
  await sendPassword('not-the-password')
  await page.getByRole('button', { name: 'OK' }).click()

  await confirmDeletion(page)
  await sendPassword(users.ben.password)
  await page.getByTestId('loginButton').click()
  await sendSignInForm(page, 'ben')
  await expect(page.getByTestId('dialog')).toContainText(/credentials|password/i)
})

test('a linked account is deleted without a password', async ({ page, services, device }) => {
  await signIn(page)
  await openAccountForm(page)
  await confirmDeletion(page)
  await expect(page.getByTestId('loginButton')).toBeVisible()

  const deletions = (await services.requests('/users')).filter(({ method }) => method === 'DELETE')
  expect(deletions).toMatchObject([{ status: 200, body: { social_provider_user_id: 'g-555' } }])
  await expect.poll(() => readTrees(device)).not.toContain(users.ann.email)
})

test('an account whose link another device has removed is deleted with its password', async ({
  page,
  services,
}) => {
  await signIn(page)
  await openAccountForm(page)
  const link = { project_id: '1', user_id: 1001, provider_id: 'google' }
  await askService(services, 'DELETE accounts', link)
  await confirmDeletion(page)
  await page.getByTestId('password-dialog').getByTestId('password').fill(users.ann.password)
  await page.getByTestId('password-dialog').getByTestId('dialog-confirm').click()
  await expect(page.getByTestId('loginButton')).toBeVisible()
})
