import type { Page } from '@playwright/test'
import type { QueuedAction } from '@/store/shared/queuedAction'
import type { Switches } from '@dev/testing/switches'
import { editAccount } from './support/accountSteps'
import { chooseBible } from './support/bibleSteps'
import { closeApp, ROOT_TREE } from './support/closeApp'
import type { Device } from './support/device'
import { john3, openReader, verse } from './support/readerSteps'
import {
  makeLink,
  openTab,
  sendSignInForm,
  signIn,
  signOut,
  silenceChat,
  users,
  whenRequestEnds,
} from './support/steps'
import { expectSaved, readTrees } from './support/storedState'
import { expect, test } from './support/test'

const { bibleId, bookId } = john3
const passage = { bibleId, bookId, bookName: 'John', chapterStart: 3, verseStart: 2, verseEnd: 2 }

const waiting: QueuedAction[] = [
  { action: 'createBookmark', args: [passage], filterValue: 'temp-1' },
  { action: 'createNote', args: [{ ...passage, notes: 'By night' }], filterValue: 'temp-2' },
]

test.beforeEach(({ services }) => silenceChat(services))

/** Sets up storage as if the app had been closed before Ann's queued writes were sent. */
async function leaveWritesWaiting(page: Page, device: Device, services: Switches) {
  await signIn(page, 'ann')
  await expectSaved(device, users.ann.email)
  const tree = await closeApp(page, device)
  tree.queue = { actions: waiting }
  await device.writeStored(ROOT_TREE, JSON.stringify(tree))
  await services.clearRequests()
}

async function writes(services: Switches) {
  const requests = await services.requests('/users/')
  return requests
    .filter(({ method }) => method !== 'GET')
    .map(({ method, path, status }) => `${method} ${path.split('/api/')[1]} ${status}`)
}

test('offline writes survive restarts and a failing service, and arrive once', async ({
  page,
  device,
  services,
}) => {
  await leaveWritesWaiting(page, device, services)
  await device.goOffline()
  await page.goto('/')
  await expect(page.getByTestId('tab-account')).toBeVisible()
  await editAccount(page, { firstName: 'Anne' })
  await expectSaved(device, 'updateUser')
  await page.reload()
  await openTab(page, 'account')
  await expect(page.getByTestId('account-edit-account')).toContainText('Anne Lee')

  await services.addRule({ path: '*/notes', method: 'POST', status: 503 })
  await device.goOnline()
  await expect.poll(() => readTrees(device)).not.toMatch(/createBookmark|updateUser/)

  await openReader(page, services, john3)
  await expect(verse(page, 2).getByTestId('verse-bookmark')).toBeVisible()
  await expect(verse(page, 2).getByTestId('verse-note')).toBeVisible()
  expect(await writes(services)).toEqual([
    'POST users/1001/bookmarks 200',
    'POST users/1001/notes 503',
    'PUT users/1001 200',
    'POST users/1001/notes 200',
  ])
})

test('queued writes are never sent as the next user, who is asked before they are lost', async ({
  page,
  device,
  services,
}) => {
  await leaveWritesWaiting(page, device, services)
  await services.expireTokens(1001)
  await page.goto('/')
  await expectSaved(device, 'expiredUserId')
  await page.reload()

  await page.getByTestId('loginButton').click()
  await sendSignInForm(page, 'ben')
  await page.getByRole('button', { name: 'Cancel' }).click()
  expect(await readTrees(device)).toContain('By night')
  await page.getByTestId('login-signup').click()
  await expect(page.getByTestId('dialog')).toContainText('changes that have not been sent')
  await page.getByRole('button', { name: 'Continue' }).click()
  await expectSaved(device, users.ben.email)
  expect(await readTrees(device)).not.toContain('By night')
  const sent = JSON.stringify(await services.requests('/users/1002'))
  expect(sent).not.toMatch(/POST/)
})

test('signing out sends what still waits, and asks before that is lost', async ({
  page,
  device,
  services,
}) => {
  await leaveWritesWaiting(page, device, services)
  await services.addRule({ path: '*/users/1001/*', method: 'POST', drop: true, times: 0 })
  await page.goto('/')
  await openTab(page, 'account')
  await page.getByTestId('account-log-out').click()
  await expect(page.getByTestId('dialog')).toContainText('Would you like to save')

  await services.clearRules()
  await services.clearRequests()
  await page.getByRole('button', { name: 'Save' }).click()
  await expect(page.getByTestId('loginButton')).toBeVisible()
  expect(await writes(services)).toEqual([
    'POST users/1001/bookmarks 200',
    'POST users/1001/notes 200',
  ])
})

const notePosts = async (services: Switches) =>
  (await writes(services)).filter((write) => write.endsWith('notes 200'))

test('a queued write outlasts an expired token, and a link waits for the sign-in', async ({
  page,
  device,
  services,
}) => {
  await leaveWritesWaiting(page, device, services)
  await services.expireTokens(1001)
  await page.goto('/')
  await expectSaved(device, 'expiredUserId')
  const checked = whenRequestEnds(page, '/outside/links/')
  await page.goto(await makeLink(services, 'chapter', john3))
  await checked

  await page.getByTestId('createAccountLaterButton').click()
  await page.getByRole('button', { name: 'Cancel' }).click()
  await page.getByTestId('loginButton').click()
  await sendSignInForm(page, 'ann')
  await expect(page.getByTestId('reader-title')).toContainText('John 3')
  await expect.poll(() => notePosts(services)).toHaveLength(1)
})

test('two tabs send a queued write once, and a sign-out holds for both', async ({
  page,
  context,
  device,
  services,
}) => {
  await leaveWritesWaiting(page, device, services)
  let respond = () => {}
  const held = new Promise<void>((resolve) => (respond = resolve))
  await context.route('**/users/1001/notes*', async (route) => {
    if (route.request().method() === 'POST') await held
    await route.continue()
  })
  const sending = page.waitForRequest(
    (request) => request.method() === 'POST' && /notes/.test(request.url()),
  )
  await page.goto('/')
  await sending
  const other = await context.newPage()
  await other.goto('/')
  await expect(other.getByTestId('tab-discover')).toBeVisible()
  respond()
  await expect.poll(() => readTrees(device)).not.toMatch(/createNote|updateUser/)
  await openTab(page, 'library')
  await signOut(other)
  await expect.poll(() => readTrees(device)).not.toContain(users.ann.email)

  await page.keyboard.press('Shift')
  await expect(page.getByTestId('loginButton')).toBeVisible()
  expect(await readTrees(device)).not.toContain(users.ann.email)
  expect(await notePosts(services)).toHaveLength(1)
})

test('what each of two tabs changes is kept', async ({ page, context, device, services }) => {
  await signIn(page, 'ann')
  await openTab(page, 'account')
  const other = await context.newPage()
  await openReader(other, services, john3)
  await expectSaved(device, '"bookId":"JHN","chapter":3')
  await other.getByRole('button', { name: 'Collapse' }).click()
  await chooseBible(other, 'King James')

  await page.getByTestId('allow-verse-selector').click()
  await expectSaved(device, '"verseSelector":false')
  await openTab(page, 'bible')
  await expect(page.getByTestId('my-bible-select')).toContainText('King James')

  await openTab(other, 'account')
  await expect(other.getByTestId('allow-verse-selector')).not.toBeChecked()
})
