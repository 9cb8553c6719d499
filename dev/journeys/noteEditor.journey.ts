import type { Page } from '@playwright/test'
import { john3, openReader, verse } from './support/readerSteps'
import {
  expectScreen,
  makeLink,
  pressBrowserBack,
  sendSignInForm,
  signIn,
  tapPushedLink,
} from './support/steps'
import { expect, test } from './support/test'

test.use({ permissions: ['notifications'] })

const path = '/society/api/users/*/notes*'

const field = (page: Page) => page.getByTestId('note-text')
const noteMark = (page: Page, number: number) => verse(page, number).getByTestId('verse-note')
const save = (page: Page) => page.getByTestId('note-save').click()

async function openEditor(page: Page, number: number, title: 'New Note' | 'Edit Note') {
  await verse(page, number).click()
  await page.getByTestId('view-notesButton').click()
  await expectScreen(page, title)
}

async function dismissDialog(page: Page, text: string) {
  await expect(page.getByTestId('dialog')).toContainText(text)
  await page.getByRole('button', { name: 'OK' }).click()
  await expect(page.getByTestId('dialog')).toHaveCount(0)
}

/** Holds note requests with this method until the returned function is called. */
async function holdNotes(page: Page, method: string) {
  let release = () => {}
  const released = new Promise<void>((resolve) => (release = resolve))
  await page.route(/\/users\/\d+\/notes/, async (route) => {
    if (route.request().method() === method) await released
    await route.fallback()
  })
  return release
}

test.beforeEach(async ({ page, services }) => {
  await signIn(page)
  await openReader(page, services, john3)
  await expect(noteMark(page, 8)).toBeVisible()
})

test('a note is written once, however slow the service', async ({ page, services }) => {
  await openEditor(page, 2, 'New Note')
  await expect(page.getByRole('heading', { name: 'John 3:2' })).toBeVisible()
  await expect(field(page)).toBeFocused()

  await field(page).fill(' \n ')
  await save(page)
  await expect(page.getByRole('alert')).toHaveText("Note can't be blank")

  const text = 'Why by night?\n100% & “sure” #ليل'
  const release = await holdNotes(page, 'POST')
  await field(page).fill(text)
  await save(page)
  await expect(page.getByTestId('note-save')).toHaveAttribute('aria-busy', 'true')
  await expect(page.getByRole('alert')).toHaveCount(0)
  await expect(field(page)).not.toBeEditable()
  await save(page)
  release()
  await expect(field(page)).toHaveCount(0)
  const sent = await services.requests('/notes')
  expect(sent.filter(({ method }) => method === 'POST')).toHaveLength(1)

  await page.reload()
  await expect(noteMark(page, 2)).toBeVisible()
  await openEditor(page, 2, 'Edit Note')
  await expect(page.getByText(/^He came to Jesus by night/)).toBeVisible()
  await expect(field(page)).toHaveValue(text)
})

test('a note reopened while it is being saved shows the new text', async ({ page }) => {
  await openEditor(page, 8, 'Edit Note')
  await expect(field(page)).toHaveValue('Heard, never seen')
  await holdNotes(page, 'PUT')
  await field(page).fill('Like the wind')
  await save(page)
  await page.getByRole('button', { name: 'Back' }).click()
  await expect(field(page)).toHaveCount(0)

  await openEditor(page, 8, 'Edit Note')
  await expect(field(page)).toHaveValue('Like the wind')
})

test('the text survives every failure, and each failure is shown', async ({
  page,
  services,
  device,
}) => {
  await openEditor(page, 8, 'Edit Note')
  await field(page).fill('Worth keeping')

  const failures = [
    [{ status: 422, body: { error: { message: 'Too long' } } }, 'Too long'],
    [{ status: 404 }, 'An unknown error occurred'],
    [{ drop: true }, 'An unknown error occurred'],
  ] as const
  for (const [response, message] of failures) {
    await services.addRule({ path, method: 'PUT', times: 0, ...response })
    await save(page)
    await dismissDialog(page, message)
  }
  await services.clearRules()
  await device.goOffline()
  await save(page)
  await dismissDialog(page, 'No Network Connection')

  // The reader behind the editor refetches its annotations as soon as the app knows that it is
  // online.
  await Promise.all([page.waitForResponse(/\/highlights/), device.goOnline()])
  await save(page)
  await expect(field(page)).toHaveCount(0)
  await page.reload()
  await expect(noteMark(page, 8)).toBeVisible()
  await openEditor(page, 8, 'Edit Note')
  await expect(field(page)).toHaveValue('Worth keeping')
})

test('an editor that was closed while saving comes back if that fails', async ({
  page,
  services,
}) => {
  await services.addRule({ path, method: 'POST', status: 503 })
  const release = await holdNotes(page, 'POST')
  await openEditor(page, 2, 'New Note')
  await field(page).fill('Not lost')
  await save(page)
  await page.getByRole('button', { name: 'Back' }).click()
  await expect(field(page)).toHaveCount(0)
  await expect(noteMark(page, 2)).toBeVisible()

  release()
  await dismissDialog(page, 'An unknown error occurred')
  await expect(field(page)).toHaveValue('Not lost')
  await save(page)
  await expect(field(page)).toHaveCount(0)
  await expect(noteMark(page, 2)).toHaveCount(1)
})

test('a note whose save fails late opens above another one that is being written', async ({
  page,
  services,
}) => {
  await services.addRule({ path, method: 'PUT', status: 503 })
  const release = await holdNotes(page, 'PUT')
  await openEditor(page, 8, 'Edit Note')
  await field(page).fill('First')
  await save(page)
  await page.getByRole('button', { name: 'Back' }).click()
  await expect(field(page)).toHaveCount(0)
  await openEditor(page, 2, 'New Note')
  await field(page).fill('Second')

  release()
  await page.getByTestId('dialog').getByRole('button', { name: 'Edit Note' }).click()
  await expect(field(page).last()).toHaveValue('First')
  await page.getByRole('button', { name: 'Save' }).click()
  await expect(field(page)).toHaveCount(1)
  await expect(field(page)).toHaveValue('Second')
})

test('unsaved text is asked about, whatever closes the editor', async ({ page, services }) => {
  const question = page.getByTestId('dialog').filter({ hasText: 'Would you like to save' })
  const film = { path: 'https://example.org/mark.m3u8' }
  const link = await makeLink(services, 'video', { film })

  await openEditor(page, 2, 'New Note')
  await field(page).fill('Half a thought')
  await pressBrowserBack(page)
  await expect(question).toBeVisible()
  await pressBrowserBack(page)
  await expect(question).toHaveCount(0)
  await expect(field(page)).toHaveValue('Half a thought')

  const reloadQuestion = page.waitForEvent('dialog')
  await page.evaluate(() => void setTimeout(() => location.reload()))
  expect((await reloadQuestion).type()).toBe('beforeunload')
  await (await reloadQuestion).dismiss()
  await expect(field(page)).toHaveValue('Half a thought')

  await tapPushedLink(page, services, link)
  await question.getByRole('button', { name: 'Save' }).click()
  await expect(page.getByTestId('video-player')).toBeVisible()
  expect(await services.requests('/notes')).toContainEqual(
    expect.objectContaining({ method: 'POST', status: 200 }),
  )
})

test('a note that is saved too late for its session is back after the sign-in', async ({
  page,
  services,
}) => {
  await openEditor(page, 2, 'New Note')
  await field(page).fill('Typed for long')
  await services.expireTokens(1001)
  await save(page)
  await dismissDialog(page, 'Your session has ended')
  await page.getByTestId('loginButton').click()
  await sendSignInForm(page, 'ann')
  await expect(field(page)).toHaveValue('Typed for long')
})
