/*
 * Puts the app into broken or half-loaded states and checks that it finds its way out without
 * losing what the user had. Faults come from three sides: service rules that drop or falsify
 * answers, the device going offline, and stored state that is overwritten while the app is closed.
 * The tests usually wait until a state has been saved before they load the app again, since a load
 * keeps what reached storage and nothing else. After that they check both the screen and, where it
 * matters, the stored trees.
 */
import type { Page } from '@playwright/test'

import { chooseBible, openChapter } from './support/bibleSteps'
import { closeApp } from './support/closeApp'
import { john3, openReader, verse } from './support/readerSteps'
import { editAccount } from './support/accountSteps'
import {
  chooseLanguage,
  enterAsGuest,
  makeLink,
  openTab,
  pressBrowserBack,
  sentEvents,
  signIn,
  signOut,
  users,
  whenRequestEnds,
} from './support/steps'
import { expectSaved, readTree, readTrees } from './support/storedState'
import { expect, test } from './support/test'

// The first id is also the name of a property that plain objects inherit, so a careless lookup by
// id would find something for it although no such Bible exists.
for (const change of [
  { bibleId: 'constructor' },
  { bibleId: 'NOSUCH' },
  { bookId: 'XYZ' },
  { chapter: 99 },
]) {
  test(`a link with ${JSON.stringify(change)} keeps the reading place`, async ({
    page,
    services,
    device,
  }) => {
    await openReader(page, services, john3)
    await expectSaved(device, '"bookId":"JHN","chapter":3')
    // The later spread wins: the link starts as John 4 and then takes the one wrong value, so
    // chapter 99 replaces 4.
    const link = await makeLink(services, 'chapter', { ...john3, chapter: 4, ...change })
    // Set up before the navigation, because the request may end before goto returns.
    const delivered = whenRequestEnds(page, '/outside/links/')
    await page.goto(link)
    await delivered
    await expect(verse(page, 16)).toContainText('For God so loved the world')

    // Opening without the link shows that the stored place was left alone too, and not just the
    // one on screen.
    await page.goto('/')
    await expect(verse(page, 16)).toContainText('For God so loved the world')
  })
}

test('a link that the platform cannot confirm opens, but is not kept until it does', async ({
  page,
  services,
  device,
}) => {
  const title = page.getByTestId('reader-title')
  await openReader(page, services, john3)
  await expectSaved(device, '"bookId":"JHN","chapter":3')

  // A dropped request gives no answer at all, so the app cannot tell a missing Bible from a bad
  // connection.
  await services.addRule({ path: '*/NOSUCH*', drop: true, times: 100 })
  await openReader(page, services, { ...john3, bibleId: 'NOSUCH', chapter: 4 })
  await expectSaved(device, '"bibleId":"NOSUCH"')
  await page.goto('/')
  await expect(title).toContainText('John 3')

  // Once the book list arrives, the first link proves wrong, as it has no book XYZ, and John 3
  // returns. The second is confirmed and becomes the new place. The order counts, since the first
  // case relies on John 3 still being the place to return to.
  for (const [bibleId, bookId, shown] of [
    ['ENGKJV', 'XYZ', 'John 3'],
    ['SPAR60', 'JHN', 'Juan 4'],
  ] as const) {
    // Holds back the book list until the unconfirmed place has been saved. Otherwise the answer
    // could settle the matter before that state was ever stored.
    let respond = () => {}
    const held = new Promise<void>((resolve) => (respond = resolve))
    await page.route(`**/${bibleId}/book?*`, (route) => held.then(() => route.continue()))
    await page.goto(await makeLink(services, 'chapter', { bibleId, bookId, chapter: 4 }))
    await expectSaved(device, `"bookId":"${bookId}","chapter":4`)
    respond()
    await expect(title).toContainText(shown)
    await expect.poll(() => readTrees(device)).not.toContain('fallback')
  }
})

test('a relaunch forgets what broke the app, and keeps what is the user’s', async ({
  page,
  services,
  device,
}) => {
  await signIn(page, 'ann')
  await chooseBible(page, 'King James')
  await openTab(page, 'account')
  await page.getByTestId('allow-verse-selector').click()
  // The edit is made offline and its request is dropped afterwards too, so the change is still
  // waiting to be sent when the app breaks.
  await services.addRule({ path: '*/users/1001', method: 'PUT', drop: true, times: 100 })
  await device.goOffline()
  await editAccount(page, { firstName: 'Anne' })
  await device.goOnline()
  await openChapter(page, { ...john3, testament: 'New Testament', verse: false })
  await expectSaved(device, '"bookId":"JHN","chapter":3')
  await expect.poll(() => device.readStored('lastRoute')).toContain('CHAPTER_DETAIL')

  // The app has to be closed first, or it could write its healthy state over the damaged one.
  await closeApp(page, device)
  const catalogue = JSON.stringify(await readTree(device, 'persist:bibles'))
  // Puts a null in front of the first entry of these lists: [{ becomes [null,{. The text still
  // parses, so the fault shows up when the app uses the list and not while it reads it.
  await device.writeStored(
    'persist:bibles',
    catalogue.replaceAll('"hlxProd":[', '"hlxProd":[null,'),
  )
  await page.goto('/')
  await page.getByRole('button', { name: 'Relaunch' }).click()

  // The open chapter and the reading place are dropped, which is why Matthew 1 is shown instead of
  // John 3.
  await expect(page.getByTestId('tab-discover')).toHaveAttribute('aria-selected', 'true')
  await expect(page.getByTestId('collapsed-mini-player')).toContainText('Matthew 1')
  await expect(page.getByTestId('chapter-detail')).toHaveCount(0)
  await openTab(page, 'bible')
  await expect(page.getByTestId('my-bible-select')).toContainText('King James')
  // These three stand for the signed-in user, the unsent edit and the changed setting.
  const kept = await readTrees(device)
  for (const text of [users.ann.email, 'updateUser', '"verseSelector":false']) {
    expect(kept).toContain(text)
  }
})

test('neither a damaged copy of the state nor a withdrawn Bible leaves anyone stuck', async ({
  page,
  device,
}) => {
  await enterAsGuest(page)
  await expectSaved(device, 'isUnregistered')
  await closeApp(page, device)
  const user = { bibleId: 'NOSUCH', bookId: 'JHN', chapter: 3 }
  // This state is well formed but names a Bible that does not exist, while the copy written next
  // breaks off in the middle of its JSON.
  await device.writeStored('persist:bibles', JSON.stringify({ _persist: { version: 1 }, user }))
  await page.evaluate(() => localStorage.setItem('unsaved:persist:root', '{"settings":{"the'))

  await page.goto('/')
  await openTab(page, 'bible')
  await expect(page.getByText('Find a Bible')).toBeVisible()
  await page.getByRole('button', { name: 'Select Bible' }).click()
  await expect(page.getByTestId('tab-discover')).toHaveAttribute('aria-selected', 'true')
})

test('an error in what runs beside the screens shows the error screen too', async ({
  page,
  services,
}) => {
  // An init script runs before the page's own scripts, so the app meets this object from the
  // start. Calling the null listener method throws a TypeError.
  await page.addInitScript(() => {
    Object.defineProperty(navigator, 'connection', { value: { addEventListener: null } })
  })
  await page.goto('/')
  await expect(page.getByRole('button', { name: 'Relaunch' })).toBeVisible()
  await expect.poll(() => sentEvents(services, 'unhandledErrorLog')).toHaveLength(1)
})

test('what the app requests unasked fails silently', async ({ page, services }) => {
  const unasked = [
    { method: 'GET', path: '*/expanded' },
    { method: 'PUT', path: '*/users/1001' },
    { method: 'GET', path: '*/timestamps/*' },
    { method: 'POST', path: '*/user_track/*' },
  ]
  for (const request of unasked) await services.addRule({ ...request, status: 503, times: 100 })
  await signIn(page, 'ann')
  await openReader(page, services, john3)
  await pressBrowserBack(page)
  await openTab(page, 'discover')
  await page.getByTestId('share-card').click()
  for (const { method, path } of unasked) {
    const sent = async () =>
      (await services.requests(path.replaceAll('*', ''))).map((request) => request.method)
    await expect.poll(sent).toContain(method)
  }
  await expect(page.getByTestId('dialog')).toHaveCount(0)
})

test('linked accounts that could not be loaded are loaded by a press, and hold up nothing else', async ({
  page,
  services,
}) => {
  // The status reports success but the body is HTML, so the failure shows only when the answer is
  // parsed.
  await services.addRule({ path: '*/accounts', status: 200, body: '<html></html>', times: 100 })
  await signIn(page, 'ann')
  await openTab(page, 'account')
  // The failed request must be over with before the rule goes, so that the press below is what
  // loads the accounts.
  await expect.poll(() => services.requests('/accounts')).toHaveLength(1)
  await services.clearRules()
  await page.getByTestId('google-account').click()
  await expect(page.getByTestId('google-account')).toBeChecked()
  await signOut(page)
})

/**
 * void keeps the boolean from dispatchEvent from being returned to the test.
 */
const comeBackToApp = (page: Page) =>
  page.evaluate(() => void document.dispatchEvent(new Event('visibilitychange')))
/**
 * Several such buttons are on the page, and Playwright refuses to click a locator that matches
 * more than one.
 */
const pressTryAgain = (page: Page) =>
  page.getByRole('button', { name: 'Try again' }).first().click()

for (const [way, recover] of [
  ['coming back to the app', comeBackToApp],
  ['one "Try again"', pressTryAgain],
] as const) {
  test(`after a hotel’s login page, ${way} loads all that is missing`, async ({
    page,
    services,
  }) => {
    await services.addRule({ path: '*', html: '<h1>Welcome</h1>', times: 0 })
    await enterAsGuest(page)
    // Four parts of the screen have failed, yet a single recovery step below must bring them all
    // back.
    await expect(page.getByRole('button', { name: 'Try again' })).toHaveCount(4)

    await services.clearRules()
    await recover(page)
    await expect(page.getByTestId('collapsed-mini-player')).toContainText('Matthew 1')
    await expect(page.getByTestId('discover-countries').getByTestId('chip')).toHaveCount(6)
    await expect(page.getByRole('button', { name: 'Try again' })).toHaveCount(0)
  })
}

test('a default Bible that was lost comes a moment later, also after a change of language', async ({
  page,
  services,
}) => {
  const loseDefaults = () =>
    services.addRule({ path: '*/bibles/defaults/types', drop: true, times: 1 })
  await loseDefaults()
  await enterAsGuest(page)
  await expect(page.getByTestId('collapsed-mini-player')).toContainText('Matthew 1')

  await loseDefaults()
  const lost = whenRequestEnds(page, 'defaults/types')
  await chooseLanguage(page, 'Spanish')
  // The request must be lost before the app is brought back; otherwise the rule could hit the
  // repeated request instead of the first.
  await lost
  await comeBackToApp(page)
  await openTab(page, 'bible')
  await expect(page.getByTestId('my-bible-select')).toContainText('Reina-Valera')
})
