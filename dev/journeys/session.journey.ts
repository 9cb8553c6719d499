import type { Page } from '@playwright/test'
import { chooseBible, openChapter } from './support/bibleSteps'
import type { Device } from './support/device'
import { listRow } from './support/listSteps'
import { chooseFromMenu } from './support/planSteps'
import { openPlaylists } from './support/playlistSteps'
import {
  enterAsGuest,
  expectScreen,
  makeLink,
  openTab,
  pressBrowserBack,
  sendSignInForm,
  signIn,
  signOut,
  silenceChat,
  whenRequestEnds,
} from './support/steps'
import { expectSaved, readTrees } from './support/storedState'
import { expect, test } from './support/test'

const ANN = { id: 1001, email: 'ann@example.org', token: 'sample-token-ann' }
const john3 = { bookId: 'JHN', chapter: 3, testament: 'New Testament' } as const

async function readAsAnn(page: Page, device: Device) {
  await signIn(page, 'ann')
  await openChapter(page, john3)
  await expect(page.getByTestId('reader-title')).toContainText('John 3')
  await expectSaved(device, ANN.email)
  await expectSaved(device, '"bookId":"JHN","chapter":3')
  await expect.poll(() => device.readStored('lastRoute')).toContain('CHAPTER_DETAIL')
}

async function expectNoTraceOfAnn(device: Device) {
  await expect.poll(() => readTrees(device)).not.toMatch(/ann@example|Springfield|g-555/)
  expect(await device.readStored('apiToken')).toBeNull()
}

test('a returning user is checked and is back where they were, without seeing the choices', async ({
  page,
  services,
  device,
}) => {
  await silenceChat(services)
  await readAsAnn(page, device)
  await page.addInitScript(() => {
    new MutationObserver(() => {
      if (document.querySelector('[data-testid="loginButton"]')) sessionStorage.sawChoices = true
    }).observe(document, { childList: true, subtree: true })
  })
  await services.addRule({ path: '*token/validate', delay_ms: 500 })
  await page.reload()
  await expect(page.getByTestId('reader-title')).toContainText('John 3')
  expect(await services.requests('token/validate')).toMatchObject([{ status: 200 }])
  expect(await page.evaluate(() => sessionStorage.getItem('sawChoices'))).toBeNull()

  const plan = { current: 'PLAN_DETAILS', params: { planId: '71' } }
  await device.writeStored('lastRoute', JSON.stringify(plan))
  await page.reload()
  await expect(page.getByTestId('nav-button-back')).toBeInViewport({ ratio: 1 })
  await pressBrowserBack(page)
  await expectScreen(page, 'My Library')
})

test('a guest is back where they were, and keeps Bible and place on signing in', async ({
  page,
  device,
}) => {
  await enterAsGuest(page)
  await chooseBible(page, 'King James')
  await openChapter(page, john3)
  await expectSaved(device, '"bookId":"JHN","chapter":3')
  await expect.poll(() => device.readStored('lastRoute')).toContain('CHAPTER_DETAIL')
  await page.reload()
  await expect(page.getByTestId('reader-title')).toContainText('John 3')
  await pressBrowserBack(page)

  await openTab(page, 'account')
  await page.getByTestId('unregistered-card-log-in').click()
  await sendSignInForm(page, 'ben')
  await expect(page.getByTestId('account-edit-account')).toContainText('Ben Ode')
  await expect(page.getByTestId('collapsed-mini-player')).toContainText('John 3')
  await openTab(page, 'bible')
  await expect(page.getByTestId('my-bible-select')).toContainText('King James')
})

test('offline, the stored user gets in, and the rows that need the network say so', async ({
  page,
  device,
}) => {
  await signIn(page, 'ann')
  await expectSaved(device, ANN.email)
  await device.goOffline()
  await page.reload()

  await openTab(page, 'account')
  await expect(page.getByTestId('account-edit-account')).toContainText('Ann Lee')
  await expect(page.getByTestId('account-log-out')).toBeDisabled()
  await page.getByTestId('account-reset-password').click()
  await expect(page.getByTestId('account-snackbar')).toHaveText('No Network Connection')

  await device.goOnline()
  await expect(page.getByTestId('google-account')).toBeChecked()
})

test('a rejected token leads to the choices and leaves nothing to the next user', async ({
  page,
  services,
  device,
}) => {
  await readAsAnn(page, device)
  await services.expireTokens(ANN.id)
  await page.reload()
  await expect(page.getByTestId('loginButton')).toBeVisible()
  await expectNoTraceOfAnn(device)

  await signIn(page, 'ben')
  await openTab(page, 'bible')
  await expect(page.getByTestId('my-bible-select')).toBeVisible()
  await openTab(page, 'account')
  await expect(page.getByTestId('account-edit-account')).toContainText('Ben Ode')
  await expect(page.getByTestId('google-account')).not.toBeChecked()
})

for (const [response, rule] of [
  ['401', { status: 401 }],
  ['that it is not valid', { body: { valid: false } }],
] as const) {
  test(`a token that expires while the app is open leads to the sign-in, if its check responds ${response}`, async ({
    page,
    services,
  }) => {
    await signIn(page, 'ann')
    await chooseBible(page, 'King James')
    await services.expireTokens(ANN.id)
    await services.addRule({ path: '*/token/validate', times: 0, ...rule })
    await openChapter(page, john3)
    await expect(page.getByTestId('dialog')).toContainText('Your session has ended')
    await page.getByTestId('dialog-confirm').click()
    await expect(page.getByTestId('loginButton')).toBeVisible()
    await services.clearRules()

    await signIn(page, 'ann')
    await openTab(page, 'bible')
    await expect(page.getByTestId('my-bible-select')).toContainText('King James')
  })
}

test('a link that opened the app does not keep a user with a rejected token in it', async ({
  page,
  services,
  device,
}) => {
  await signIn(page, 'ann')
  await expectSaved(device, ANN.email)
  await services.expireTokens(ANN.id)
  await page.route('**/token/validate*', async (route) => {
    await expectScreen(page, 'Español')
    await route.continue()
  })
  const language = { id: 6411, iso: 'spa', name: 'Spanish', autonym: 'Español' }
  await page.goto(await makeLink(services, 'language', { language }))
  await expect(page.getByTestId('loginButton')).toBeVisible()
})

test('the stored user gets in while the service is down or slow, and out if it then rejects them', async ({
  page,
  services,
  device,
}) => {
  await readAsAnn(page, device)
  await services.setOffline(true)
  await page.reload()
  await expect(page.getByTestId('reader-title')).toContainText('John 3')

  await services.setOffline(false)
  await services.addRule({ path: '/society/*', status: 500, times: 100 })
  const failedCheck = whenRequestEnds(page, '/token/validate')
  await page.reload()
  await failedCheck
  await expect(page.getByTestId('reader-title')).toContainText('John 3')
  await expect(page.getByTestId('dialog-confirm')).toBeHidden()

  await services.clearRules()
  await services.addRule({ path: '*token/validate', status: 401, delay_ms: 5000 })
  await page.reload()
  await expect(page.getByTestId('reader-title')).toContainText('John 3')
  await expect(page.getByTestId('loginButton')).toBeVisible()
})

test('clearing the cache keeps the user; signing out keeps only the settings', async ({
  page,
  device,
}) => {
  await readAsAnn(page, device)
  expect(await device.readStored('apiToken')).toContain(ANN.token)
  expect(await readTrees(device)).not.toContain(ANN.token)
  await page.reload()
  await expect(page.getByTestId('reader-title')).toBeVisible()
  await pressBrowserBack(page)
  await openTab(page, 'account')
  await page.getByTestId('allow-verse-selector').click()
  await page.getByTestId('account-reset-cache').click()
  await page.getByRole('button', { name: 'Clear', exact: true }).click()
  await expect(page.getByTestId('account-snackbar')).toHaveText('Cache Cleared')
  await expect(page.getByTestId('account-edit-account')).toContainText('Ann Lee')

  await signOut(page)
  await expectNoTraceOfAnn(device)
  await expectSaved(device, '"verseSelector":false')
  await page.reload()
  await expect(page.getByTestId('loginButton')).toBeVisible()
})

test('what was typed in the editors of playlists and plans is back after the next sign-in', async ({
  page,
  services,
}) => {
  const type = async (field: string, text: string) => {
    await page.getByTestId(field).fill(text)
    // Otherwise a load in the background could reveal the expired token before the press of "Save".
    await services.addRule({ method: 'GET', path: '/society/*', status: 503, times: 0 })
    // "Save" needs what it changes.
    for (const path of ['*/token/validate', '*/plans/59', '*/playlists/904']) {
      await services.addRule({ path, times: 0 })
    }
    await services.expireTokens(ANN.id)
  }
  const expectBack = async (field: string, text: string) => {
    await page.getByTestId('dialog-confirm').click()
    await services.clearRules()
    await page.getByTestId('loginButton').click()
    await sendSignInForm(page, 'ann')
    await expect(page.getByTestId(field)).toHaveValue(text)
  }
  await signIn(page, 'ann')
  await openPlaylists(page)
  await page.getByRole('button', { name: 'Add', exact: true }).click()
  await type('playlist-name', 'Songs')
  await page.getByTestId('saveButton').click()
  await expectBack('playlist-name', 'Songs')
  await page.getByTestId('saveButton').click()
  await expectScreen(page, 'Songs')

  await page.goto(await makeLink(services, 'plan', { planId: 59 }))
  await chooseFromMenu(page, 'Edit')
  await type('plan-name', 'Five days')
  await page.getByTestId('edit-plan-save').click()
  await expectBack('plan-name', 'Five days')

  await listRow(page, 'Day 1').click()
  await type('plan-day-link', 'example.org/more')
  await page.getByRole('button', { name: 'Back' }).click()
  await expectBack('plan-day-link', 'example.org/more')
})
