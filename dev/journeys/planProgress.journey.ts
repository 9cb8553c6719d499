import type { Page } from '@playwright/test'
import { requestBook } from './support/downloadSteps'
import { deleteRow, listRow } from './support/listSteps'
import {
  askService,
  chooseFromMenu,
  openPlan,
  openPlans,
  pick,
  startPlan,
} from './support/planSteps'
import { openPlaylist } from './support/playlistSteps'
import { john3, openReader } from './support/readerSteps'
import {
  expectSilence,
  expectSound,
  hear,
  startListening,
  waitForPosition,
} from './support/soundSteps'
import {
  expectScreen,
  makeLink,
  openTab,
  pressBrowserBack,
  sentEvents,
  signIn,
} from './support/steps'
import { expect, test } from './support/test'

declare global {
  interface Window {
    comeToFront?: () => void
    showInSystem?: (title: string, text: string) => void
  }
}

test.use({ permissions: ['notifications'], timezoneId: 'America/Los_Angeles' })
// The passages are heard in real time.
test.slow()

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const dialog = (page: Page) => page.getByTestId('dialog')

/** Signs Ann in, starts one of her plans, and waits for its first sound. */
async function startListeningTo(page: Page, plan: string) {
  await startListening(page)
  await signIn(page)
  await openPlan(page, plan)
  await startPlan(page)
  await expectSound(page, '')
}

async function hearUntil(page: Page, title: string) {
  await expect(dialog(page)).toContainText(title)
  await page.getByTestId('ok-button').click()
}

/** Leaves the open plan. */
async function expectCompletedInList(page: Page, plan: string) {
  await button(page, 'Back').click()
  await expectScreen(page, 'My Plans')
  const heading = await page.getByRole('heading', { name: 'Completed' }).boundingBox()
  expect((await listRow(page, plan).boundingBox())?.y).toBeGreaterThan(heading?.y ?? Infinity)
}

test('"Love in two days" is heard to its end', async ({ page, services }) => {
  await startListeningTo(page, 'Love in two days')
  await expectScreen(page, 'Love in two days - Day 1')
  await expect(page.getByTestId('verse').first()).toContainText('love one another')
  await hearUntil(page, 'Day 1 Complete!')
  await expect(page.getByRole('heading', { name: 'DAY 2 of 2' })).toBeVisible()

  await button(page, 'Continue Plan').click()
  await hearUntil(page, 'Plan Complete!')
  await expect(button(page, 'Continue Plan')).toBeHidden()
  await expect(page.getByRole('switch', { name: 'Reminder' })).not.toBeChecked()
  await expect.poll(() => services.requests('/complete')).toHaveLength(5)
  await expect.poll(() => sentEvents(services, 'planCompletion')).toMatchObject([{ planId: '58' }])
  await expectCompletedInList(page, 'Love')
})

test('a plan with an empty day is completed with its last passage', async ({ page, services }) => {
  await askService(services, 'POST plans/59/start', { start_date: '2030-01-01' })
  for (const day of [591, 592]) await askService(services, `POST plans/day/${day}/complete`, {})
  await startListening(page)
  await signIn(page)
  await openPlan(page, 'Four days')
  await button(page, 'Continue Plan').click()
  await hearUntil(page, 'Plan Complete!')
  await expectCompletedInList(page, 'Four days')
})

test('a day that ends in one tab is sent while another one is in use and downloads', async ({
  page,
  context,
  services,
}) => {
  await startListeningTo(page, 'Love in two days')
  const other = await context.newPage()
  await other.goto('/')
  await expectScreen(other, 'Love in two days - Day 1')
  await button(other, 'Collapse').click()
  await services.addRule({ path: '/media/audio/*/JUD/1.mp3', delay_ms: 8000 })
  // The service would not notice a second download, since Chromium sends equal requests only once.
  const downloads: string[] = []
  page.on('request', (request) => request.url().includes('/JUD/') && downloads.push(request.url()))
  await requestBook(other, 'Jude')

  await expect(dialog(page)).toContainText('Day 1 Complete!')
  await expect
    .poll(() => askService(services, 'GET plans/58'))
    .toMatchObject({ percentage_completed: 50 })
  expect(downloads).toEqual([])
  await page.close()
  await expect(other.getByTestId('book-row-JUD').getByTestId('book-downloaded')).toBeVisible()
  await expect(other.getByTestId('sync-audio-play-pause')).toHaveCount(0)
  await openPlan(other, 'Love in two days')
  await expect(other.getByRole('heading', { name: 'DAY 2 of 2' })).toBeVisible()
})

test('a tab that was opened in the background undoes nothing once it is used', async ({
  page,
  context,
}) => {
  await startListening(page)
  await signIn(page)
  await openPlan(page, 'Love in two days')
  const other = await context.newPage()
  await other.addInitScript(() => {
    Object.defineProperty(document, 'hidden', { value: true, configurable: true })
    window.comeToFront = () => {
      Object.defineProperty(document, 'hidden', { value: false })
      document.dispatchEvent(new Event('visibilitychange'))
    }
  })
  const loaded = other.waitForResponse(/plans\/58/)
  await other.goto('/')
  await loaded
  await startPlan(page)
  await expectSound(page, '')
  await button(page, 'Collapse').click()
  await expect(page.getByTestId('planReminder')).toBeVisible()

  await other.evaluate(() => window.comeToFront?.())
  await expect(button(other, 'Continue Plan')).toBeVisible()
  await expect(other.getByTestId('planReminder')).toBeVisible()
})

test('a day that ends without a connection is sent after a restart', async ({
  page,
  services,
  device,
}) => {
  await startListeningTo(page, 'Love in two days')
  await waitForPosition(page, 3.2)
  await device.goOffline()
  await hearUntil(page, 'Day 1 Complete!')
  await expect.poll(() => device.readStored('lastRoute')).toContain('PLAN_DETAILS')

  await page.reload()
  await expect(page.getByRole('heading', { name: 'DAY 2 of 2' })).toBeVisible()
  await device.goOnline()
  await expect
    .poll(() => askService(services, 'GET plans/58'))
    .toMatchObject({ percentage_completed: 50 })
  await button(page, 'Continue Plan').click()
  await hearUntil(page, 'Plan Complete!')
})

test('a day with neither texts nor downloads asks for a connection', async ({
  page,
  services,
  device,
}) => {
  await askService(services, 'POST plans/59/start', { start_date: '2030-01-01' })
  await askService(services, 'POST plans/day/591/complete', {})
  await signIn(page)
  await services.addRule({ path: '*/playlists/*', drop: true, times: 0 })
  await openPlan(page, 'Four days')
  await device.goOffline()
  await button(page, 'Continue Plan').click()
  await expect(dialog(page)).toContainText('Connect to a network')
})

test('a downloaded day is read, heard and completed offline', async ({
  page,
  services,
  device,
}) => {
  await askService(services, 'POST plans/58/start', { start_date: '2030-01-01' })
  const { days } = await askService(services, 'GET plans/58')
  await askService(services, 'POST playlists', { name: 'Kept', items: days[1]?.playlist.items })
  await askService(services, 'POST plans/day/581/complete', {})
  await startListening(page)
  await signIn(page)
  await openPlaylist(page, 'Kept')
  await button(page, 'More...').click()
  await button(page, 'Download').click()
  await button(page, 'More...').click()
  await expect(button(page, 'Downloaded')).toBeVisible()
  await page.getByTestId('modal-backdrop').click()
  await button(page, 'Back').click()
  await button(page, 'Back').click()

  // So that the texts can only come from the downloads.
  await services.addRule({ path: '*/playlists/90*', drop: true, times: 0 })
  await openPlan(page, 'Love in two days')
  await device.goOffline()
  await button(page, 'Continue Plan').click()
  await expectSound(page, 'blob:')
  await expect(page.getByTestId('verse').first()).toContainText(/love/i)
  await hearUntil(page, 'Plan Complete!')
})

test('a passage goes on from where it was left, whichever way that was', async ({
  page,
  services,
}) => {
  const { days } = await askService(services, 'POST plans', { name: 'Evening', days: 1 })
  for (const chapter_start of [3, 4]) {
    const chapter = { fileset_id: 'ENGJXRN2SA', book_id: 'JHN', chapter_start }
    await askService(services, `POST playlists/${days[0]?.playlist.id}/item`, chapter)
  }
  await startListeningTo(page, 'Evening')
  // In the middle of its five minutes.
  await page.getByTestId('seek-bar').click()

  const waysOut = [
    () => page.getByTestId('reader-leave').click(),
    () => pressBrowserBack(page),
    async () => {
      await page.getByTestId('verse').first().click()
      await expect(page.getByTestId('chapter-detail')).toBeInViewport()
      await pressBrowserBack(page)
    },
  ]
  for (const leave of waysOut) {
    await waitForPosition(page, 100)
    await leave()
    await expect(button(page, 'Continue Plan')).toBeInViewport()
    await expectSilence(page)
    await button(page, 'Continue Plan').click()
  }
  await waitForPosition(page, 100)

  await button(page, 'Skip Next').click()
  await expectSound(page, 'JHN-4')
  await button(page, 'Skip Previous').click()
  await expectSound(page, 'JHN-3', 100)

  await page.goto(await makeLink(services, 'chapter', john3))
  await expect(page.getByTestId('chapter-detail')).toBeInViewport()
  await pressBrowserBack(page)
  await openPlan(page, 'Evening')
  await button(page, 'Continue Plan').click()
  await expectSound(page, 'JHN-3', 100)
})

test('a plan that starts slowly leaves the sound to the chapter that plays meanwhile', async ({
  page,
  services,
}) => {
  await startListening(page)
  await signIn(page)
  await openReader(page, services, john3)
  await button(page, 'Play').click()
  await expectSound(page, 'JHN/3')
  await pressBrowserBack(page)
  await openPlan(page, 'Love in two days')
  await services.addRule({ path: '*/plans/58/start', delay_ms: 3000 })
  const started = page.waitForResponse(/plans\/58\/start/)
  await startPlan(page)
  await pressBrowserBack(page)
  await started
  const { position } = await hear(page)
  await expectSound(page, 'JHN/3', position + 2)
  await expectScreen(page, 'My Plans')
})

test('a day with nothing to hear completes when it has been read', async ({ page, services }) => {
  const { id, days } = await askService(services, 'POST plans', { name: 'Silent', days: 2 })
  for (const [at, { playlist }] of days.entries()) {
    const passage = { book_id: 'JHN', chapter_start: 1, chapter_end: 1, fileset_id: 'ENGJXRN_ET' }
    const verses = { verse_start: at + 1, verse_end: at + 1 }
    await askService(services, `POST playlists/${playlist.id}/item`, { ...passage, ...verses })
  }
  await signIn(page)
  await openPlan(page, 'Silent')
  await startPlan(page)
  await expect(page.getByTestId('verse')).toContainText('was the Word')
  await page.getByTestId('reader-leave').click()
  await hearUntil(page, 'Day 1 Complete!')

  await button(page, 'Continue Plan').click()
  await expectScreen(page, 'Silent - Day 2')
  await pressBrowserBack(page)
  await hearUntil(page, 'Plan Complete!')
  await expect
    .poll(() => askService(services, `GET plans/${id}`))
    .toMatchObject({ percentage_completed: 100 })
})

test('"One day" ends with its bonus link', async ({ page, context }) => {
  await context.route('https://example.org/**', (route) => route.fulfill({ body: '' }))
  await signIn(page)
  await openPlan(page, 'One day')
  await startPlan(page)
  await page.getByTestId('view-button').click()
  const opened = context.waitForEvent('page')
  await button(page, 'Continue').click()
  await expect(await opened).toHaveURL('https://example.org/bonus')
})

test('progress is cleared only after a question', async ({ page, services }) => {
  const stored = () => askService(services, 'GET plans/59')
  await askService(services, 'POST plans/59/start', { start_date: '2030-01-01' })
  await askService(services, 'POST plans/day/591/complete', {})
  await signIn(page)
  await openPlan(page, 'Four days')
  await chooseFromMenu(page, 'Stop Plan')
  await expect(dialog(page)).toContainText('You have completed 1 of 4 days')
  await button(page, 'Cancel').click()
  await expect(dialog(page)).toBeHidden()
  expect(await stored()).toMatchObject({ percentage_completed: 25 })

  await chooseFromMenu(page, 'Stop Plan')
  await page.getByTestId('dialog-confirm').click()
  await expect(button(page, 'Start Plan')).toBeVisible()
  expect(await stored()).toMatchObject({ percentage_completed: 0 })
})

test('a plan is re-dated with and without its progress, across a change of the clocks', async ({
  page,
  services,
}) => {
  const days = page.getByTestId('plan-day-strip').getByRole('tab')
  const stored = () => askService(services, 'GET plans/59')
  async function redate(day: string, answer: string) {
    await chooseFromMenu(page, 'Change Start Date')
    await pick(page, day)
    await expect(dialog(page)).toContainText('You have completed 1 of 4 days')
    await button(page, answer).click()
  }
  await askService(services, 'POST plans/59/start', { start_date: '2030-01-01' })
  await askService(services, 'POST plans/day/591/complete', {})
  await signIn(page)
  await openPlan(page, 'Four days')

  await redate('2030-11-02', 'Save')
  await expect(days).toHaveText(['Nov2', 'Nov3', 'Nov4', 'Nov5'])
  expect(await stored()).toMatchObject({ start_date: '2030-11-02', percentage_completed: 25 })

  await redate('2031-03-08', 'Reset')
  await expect(days).toHaveText(['Mar8', 'Mar9', 'Mar10', 'Mar11'])
  await expect(page.getByRole('heading', { name: 'DAY 1 of 4' })).toBeVisible()
  expect(await stored()).toMatchObject({ start_date: '2031-03-08', percentage_completed: 0 })
})

test('a reminder fires, opens its plan, is switched off and on, and goes with the plan', async ({
  page,
}) => {
  const banner = page.getByTestId('notification-banner')
  /** The clocks go forward on 10 March 2030. */
  async function expectReminder(time: string, isShown: boolean) {
    const now = await page.evaluate(() => Date.now())
    await page.clock.fastForward(Date.parse(`2030-03-${time}`) - now)
    await expect(banner).toHaveCount(Number(isShown))
    if (isShown) await expect(banner).toContainText('Four days')
  }
  await page.clock.install({ time: new Date('2030-03-08T12:00-08:00') })
  await signIn(page)
  await openPlan(page, 'Four days')
  await startPlan(page, '2030-03-09')
  await page.getByTestId('planReminder').click()
  await pick(page, '07:30')
  await expect(page.getByTestId('planReminder')).toHaveText(/7:30\sAM/)
  await button(page, 'Back').click()
  await button(page, 'Back').click()

  await expectReminder('09T07:20-08:00', false)
  await expectReminder('09T07:31-08:00', true)
  await banner.click()
  await expectScreen(page, 'Four days')
  await button(page, 'Back').click()

  await openTab(page, 'account')
  await page.getByTestId('receiveReminders').click()
  await expect(page.getByTestId('receiveReminders')).not.toBeChecked()
  await page.getByTestId('account-allow-notifications').click()
  await expect(page.getByTestId('account-allow-notifications')).not.toBeChecked()
  await expectReminder('10T07:31-07:00', false)
  await page.getByTestId('receiveReminders').click()
  await expect(page.getByTestId('receiveReminders')).toBeChecked()
  await expectReminder('11T07:31-07:00', true)
  await page.clock.fastForward(10_000)

  await openPlans(page)
  await deleteRow(page, /^Four days/)
  const deleted = page.waitForResponse((response) => response.request().method() === 'DELETE')
  await button(page, 'Back').click()
  await deleted
  await openPlans(page)
  await expect(listRow(page, 'Next')).toBeVisible()
  await expectReminder('12T07:31-07:00', false)
})

test('two reminders show together, and a tapped one pauses the plan that plays', async ({
  page,
}) => {
  const banners = page.getByTestId('notification-banner')
  await page.clock.install({ time: new Date('2030-03-06T12:00-08:00') })
  await startListening(page)
  await signIn(page)
  await openPlan(page, 'Four days')
  await startPlan(page, '2030-03-07')
  await expect(page.getByTestId('planReminder')).toHaveText(/10:00/)
  await button(page, 'Back').click()
  await listRow(page, 'Love in two days').click()
  await startPlan(page)
  await expectSound(page, '')

  const now = await page.evaluate(() => Date.now())
  await page.clock.fastForward(Date.parse('2030-03-07T10:01-08:00') - now)
  await expect(banners).toHaveCount(2)
  await banners.filter({ hasText: 'Four days' }).click()
  await expectScreen(page, 'Four days')
  await expectSilence(page)
  await pressBrowserBack(page)
  await expect(page.getByTestId('tab-library')).toHaveAttribute('aria-selected', 'true')
})

test('a reminder reaches a user who has another tab in front', async ({ page }) => {
  const setHidden = (isHidden: boolean) =>
    page.evaluate((value) => {
      Object.defineProperty(document, 'hidden', { value, configurable: true })
      document.dispatchEvent(new Event('visibilitychange'))
    }, isHidden)
  async function passTo(time: string) {
    const now = await page.evaluate(() => Date.now())
    await page.clock.fastForward(Date.parse(`2030-03-${time}`) - now)
  }
  const shown: string[] = []
  await page.exposeFunction('showInSystem', (title: string, text: string) => {
    shown.push(`${title}: ${text}`)
  })
  await page.addInitScript(() => {
    Reflect.set(window, 'Notification', function (title: string, { body }: { body: string }) {
      window.showInSystem?.(title, body)
    })
  })
  await page.clock.install({ time: new Date('2030-03-06T12:00-08:00') })
  await signIn(page)
  await openPlan(page, 'Four days')
  await startPlan(page, '2030-03-07')
  await expect(page.getByTestId('planReminder')).toHaveText(/10:00/)

  await setHidden(true)
  await passTo('07T10:01-08:00')
  await expect.poll(() => shown).toEqual([expect.stringContaining(': Four days')])

  // As in Chrome on Android.
  await page.evaluate(() => Reflect.set(window, 'Notification', () => undefined))
  await passTo('08T10:01-08:00')
  await passTo('08T11:00-08:00')
  await setHidden(false)
  await expect(page.getByTestId('notification-banner')).toContainText('Four days')
  expect(shown).toHaveLength(1)
})
