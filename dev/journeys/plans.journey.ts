import type { Page } from '@playwright/test'
import { deleteRow, drag, listRow, moveRow, scrollTo } from './support/listSteps'
import {
  askService,
  chooseFromMenu,
  openPlan,
  openPlans,
  pick,
  startPlan,
} from './support/planSteps'
import { john3, openReader } from './support/readerSteps'
import {
  enterAsGuest,
  expectScreen,
  makeLink,
  pressBrowserBack,
  sendSignInForm,
  signIn,
  waitForSlide,
} from './support/steps'
import { expect, test } from './support/test'

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const dialog = (page: Page) => page.getByTestId('dialog')
const UNKNOWN_ERROR = /An unknown error/

async function addChapterToPlan(page: Page) {
  await button(page, 'More...').click()
  await button(page, 'Add to Playlist or Plan').click()
  await page.getByTestId('add-to-plan').click()
}

test('a first plan is made from the reader, which is back after each addition', async ({
  page,
  services,
}) => {
  await signIn(page, 'cleo')
  await openReader(page, services, john3)
  await addChapterToPlan(page)
  await expectScreen(page, 'Create Plan')
  await page.getByTestId('plan-name').fill('First')
  await page.getByTestId('plan-days').fill('2.5')
  await button(page, 'Save').click()
  await expect(page.getByText('Number of Days is invalid')).toBeVisible()
  await expect(page.getByText("Suggested Start Date can't be blank")).toBeVisible()

  await page.getByTestId('plan-days').fill('٢')
  await page.getByTestId('plan-start-date').click()
  await pick(page)
  await button(page, 'Save').click()
  await expectScreen(page, 'Add to First')

  await services.addRule({ path: '*/item', drop: true })
  await listRow(page, 'Day 2').click()
  await expect(dialog(page)).toContainText(UNKNOWN_ERROR)
  await page.getByTestId('dialog-confirm').click()
  await listRow(page, 'Day 2').click()
  await expect(page.getByTestId('chapter-detail')).toBeInViewport({ ratio: 0.999 })

  await addChapterToPlan(page)
  await listRow(page, 'First').click()
  await listRow(page, 'Day 1').click()
  await expect(button(page, 'More...')).toBeVisible()
  const planId = (await services.requests('/plans/')).at(-1)?.path.split('/').at(-1)
  const { days } = await askService(services, `GET plans/${planId}`, undefined, 'cleo')
  expect(days.map(({ playlist }) => playlist.items.length)).toEqual([1, 1])
})

test('a plan opened by a link is edited: its days, a bonus link and its name', async ({
  page,
  services,
}) => {
  const stored = () => askService(services, 'GET plans/59')
  const dayIds = async () => (await stored()).days.map(({ id }) => id)
  const isIdle = () =>
    expect(page.getByTestId('add-plan-day')).toHaveAttribute('aria-busy', 'false')
  await signIn(page)
  await page.goto(await makeLink(services, 'plan', { planId: 59 }))
  await chooseFromMenu(page, 'Edit')
  await expectScreen(page, 'Edit Plan')
  await isIdle()

  await deleteRow(page, /^Day 3/)
  await expect.poll(dayIds).toEqual([591, 592, 594])
  await isIdle()
  await button(page, 'Add Day').click()
  await expect(page.getByRole('heading', { name: '4 Days' })).toBeVisible()

  await listRow(page, 'Day 1').click()
  await page.getByTestId('plan-day-link').fill('no link')
  await button(page, 'Back').click()
  await expect(page.getByText('External Link is invalid')).toBeVisible()
  await page.getByTestId('plan-day-link').fill('example.org/more')
  await deleteRow(page, page.getByTestId('edit-playlist-list').getByText('Matthew 6'))
  await expect(page.getByRole('heading', { name: '0 Items' })).toBeVisible()
  await button(page, 'Back').click()
  await expectScreen(page, 'Edit Plan')
  await expect
    .poll(async () => (await stored()).days[0]?.playlist)
    .toMatchObject({ external_content: 'https://example.org/more', items: [] })

  await moveRow(page, /^Day 2/, -70)
  await expect.poll(async () => (await dayIds()).slice(0, 3)).toEqual([592, 591, 594])

  // A day that is added elsewhere must survive Save.
  await askService(services, 'POST plans/59/day', { days: 1 })
  await page.getByTestId('plan-name').fill('Five days')
  await services.addRule({ path: '*/plans/59', method: 'PUT', drop: true })
  await button(page, 'Save').click()
  await page.getByTestId('dialog-confirm').click()
  await button(page, 'Save').click()
  await expectScreen(page, 'Five days')
  await expect(page.getByRole('heading', { name: 'DAY 1 of 5' })).toBeVisible()
})

test("a plan's only day stays, with its name in view", async ({ page, services }) => {
  await signIn(page)
  await page.goto(await makeLink(services, 'plan', { planId: 57 }))
  await chooseFromMenu(page, 'Edit')
  await deleteRow(page, /^Day 1/)
  await expect(dialog(page)).toBeVisible()
  await page.getByTestId('dialog-confirm').click()
  await expect(page.getByText('Day 1', { exact: true })).toBeInViewport({ ratio: 0.999 })
  expect(await askService(services, 'GET plans/57')).toMatchObject({ days: [{}] })
})

test('a day or passage stays deleted if a reload cuts its deletion off, or precedes it', async ({
  page,
  services,
}) => {
  // Until the reload cuts them off.
  const holdChanges = (path: string) =>
    page.route(path, (route) => (route.request().method() === 'PUT' ? undefined : route.continue()))
  async function reload() {
    await page.reload({ waitUntil: 'commit' })
    await page.unrouteAll()
  }
  await holdChanges('**/plans/59?*')
  await signIn(page)
  await openPlan(page, 'Four days')
  await chooseFromMenu(page, 'Edit')
  await expectScreen(page, 'Edit Plan')
  await deleteRow(page, /^Day 2/)
  await reload()
  await expect
    .poll(async () => (await askService(services, 'GET plans/59')).days.map(({ id }) => id))
    .toEqual([591, 593, 594])

  await openPlan(page, 'Four days')
  await chooseFromMenu(page, 'Edit')
  await listRow(page, 'Day 1').click()
  await deleteRow(page, page.getByTestId('edit-playlist-list').getByText('Matthew 6'))
  await holdChanges('**/playlists/*')
  const sent = page.waitForRequest((request) => request.method() === 'PUT')
  await button(page, 'Back').click()
  await sent
  await reload()
  await expect
    .poll(async () => (await askService(services, 'GET plans/59')).days[0]?.playlist.items)
    .toEqual([])
})

test('a day that is being added survives the deletion of another one', async ({
  page,
  services,
}) => {
  await signIn(page)
  await openPlan(page, 'Four days')
  await chooseFromMenu(page, 'Edit')
  await expectScreen(page, 'Edit Plan')
  await deleteRow(page, /^Day 2/)
  await services.addRule({ path: '*/plans/59/day', delay_ms: 1000 })
  await services.addRule({ path: '*/plans/59', method: 'PUT', delay_ms: 2000 })
  await button(page, 'Add Day').click()
  const saved = page.waitForResponse((response) => response.request().method() === 'PUT')
  await button(page, 'Back').click()
  await saved
  const { days } = await askService(services, 'GET plans/59')
  expect(days.map(({ id }) => id)).toEqual([591, 593, 594, expect.any(Number)])
})

test('the page of a plan keeps its place while the plan arrives', async ({ page, services }) => {
  await signIn(page)
  await services.addRule({ path: '*/plans/58', delay_ms: 1000 })
  await openPlans(page)
  await listRow(page, 'Love').click()
  const language = button(page, 'Change Bible or Language')
  await expect(language).toBeDisabled()
  await waitForSlide(page)
  const before = await language.boundingBox()
  await expect(language).toBeEnabled()
  expect(await language.boundingBox()).toEqual(before)
})

test('the days stay where the user scrolls them while another one arrives', async ({
  page,
  services,
}) => {
  const { id } = await askService(services, 'POST plans', { name: 'Long', days: 30 })
  const strip = page.getByTestId('plan-day-strip')
  await signIn(page)
  await openPlan(page, 'Long')
  await button(page, 'Back').click()
  await askService(services, `POST plans/${id}/day`, { days: 1 })
  await services.addRule({ path: `*/plans/${id}`, delay_ms: 2000 })
  await listRow(page, 'Long').click()
  const firstWidth = await strip.evaluate((view) => view.scrollWidth)
  await strip.evaluate((view) => (view.scrollLeft = 800))

  await expect.poll(() => strip.evaluate((view) => view.scrollWidth)).toBeGreaterThan(firstWidth)
  // Any scroll that this causes begins within a frame.
  await page.evaluate(() => new Promise((done) => setTimeout(done, 100)))
  expect(await strip.evaluate((view) => view.scrollLeft)).toBe(800)
})

test('the first open day is in view after the plan has changed behind another screen', async ({
  page,
  services,
}) => {
  const { id, days } = await askService(services, 'POST plans', { name: 'Long', days: 30 })
  const chapter = { fileset_id: 'ENGJXRN2DA', book_id: 'JHN', chapter_start: 3 }
  for (const day of [days[0], days[24]]) {
    await askService(services, `POST playlists/${day?.playlist.id}/item`, chapter)
  }
  await askService(services, `POST plans/${id}/start`, { start_date: '2030-01-01' })
  await signIn(page)
  await openPlan(page, 'Long')
  await askService(services, `POST plans/day/${days[0]?.id}/complete`, {})
  await chooseFromMenu(page, 'Edit')
  await expectScreen(page, 'Edit Plan')
  await button(page, 'Back').click()
  await expect(page.getByTestId('plan-day-25')).toBeInViewport()
})

test('a bonus link that is changed while it is being sent is sent once more', async ({
  page,
  services,
}) => {
  await signIn(page)
  await page.goto(await makeLink(services, 'plan', { planId: 59 }))
  await chooseFromMenu(page, 'Edit')
  await expectScreen(page, 'Edit Plan')
  await listRow(page, 'Day 1').click()
  const field = page.getByTestId('plan-day-link')
  const firstStored = page.waitForResponse((response) => response.request().method() === 'PUT')
  for (const delay_ms of [1500, 300]) {
    await services.addRule({ path: '*/playlists/*', method: 'PUT', delay_ms })
  }
  for (const link of ['example.org/first', 'example.org/second']) {
    await field.fill(link)
    await field.blur()
  }
  await firstStored
  await button(page, 'Back').click()
  await expectScreen(page, 'Edit Plan')

  const sent = (await services.requests('/playlists/')).filter(({ method }) => method === 'PUT')
  expect(sent.map(({ body }) => body)).toMatchObject([
    { external_content: 'https://example.org/first' },
    { external_content: 'https://example.org/second' },
  ])
})

test('offline, a change to a plan says that there is no connection', async ({ page, device }) => {
  await signIn(page)
  await openPlan(page, 'Four days')
  await chooseFromMenu(page, 'Edit')
  await expect(page.getByTestId('add-plan-day')).toHaveAttribute('aria-busy', 'false')
  await device.goOffline()
  for (const change of ['Add Day', 'Save']) {
    await button(page, change).click()
    await expect(dialog(page)).toContainText('No Network Connection')
    await page.getByTestId('dialog-confirm').click()
  }
})

test('the last deletion can be undone, and a failed one shows again', async ({
  page,
  services,
}) => {
  await signIn(page)
  await openPlans(page)
  await services.addRule({ path: '*/plans/57', method: 'DELETE', drop: true })
  await deleteRow(page, /^One day/)
  await deleteRow(page, /^Four days/)
  await deleteRow(page, /^Next/)
  await button(page, 'Undo').click()
  await expect(dialog(page)).toContainText(UNKNOWN_ERROR)
  await page.getByTestId('dialog-confirm').click()
  await expect(listRow(page, 'One day')).toBeVisible()
  await expect(listRow(page, 'Four days')).toBeHidden()
  await expect(listRow(page, 'Next')).toBeVisible()

  await drag(page, /^Done/, { x: -250, y: 0 })
  await button(page, 'Stop Plan').click()
  await expect(dialog(page)).toContainText('You have completed')
  await services.addRule({ path: '*/plans/99/stop', delay_ms: 1000 })
  await page.getByTestId('dialog-confirm').click()
  await expect(page.getByRole('progressbar', { name: 'Stop Plan' })).toBeVisible()
  await expect(page.getByRole('heading', { name: 'Completed' })).toBeHidden()
  const deletions = (await services.requests('/plans/')).filter(({ method }) => method === 'DELETE')
  expect(deletions.map(({ path }) => path.split('/plans/')[1]).sort()).toEqual([
    '57',
    '59',
    '99/stop',
  ])
})

test('a plan that is being deleted is not listed again, unless that fails', async ({
  page,
  services,
}) => {
  let release = () => {}
  const released = new Promise<void>((resolve) => (release = resolve))
  await page.route('**/plans/57?*', (route) => released.then(() => route.fallback()))
  await services.addRule({ path: '*/plans/57', method: 'DELETE', status: 500 })
  await signIn(page)
  await openPlans(page)
  await deleteRow(page, /^One day/)
  await button(page, 'Back').click()
  await expectScreen(page, 'My Library')
  await openPlans(page)
  await expect(listRow(page, 'Four days')).toBeVisible()
  await expect(listRow(page, 'One day')).toBeHidden()
  release()
  await page.getByTestId('dialog-confirm').click()
  await expect(listRow(page, 'One day')).toBeVisible()
})

test('a list that failed says so, and has a second page once it loads', async ({
  page,
  services,
}) => {
  await signIn(page, 'ben')
  await services.addRule({ path: '*/plans', drop: true })
  await openPlans(page)
  await button(page, 'Try again').click()
  await scrollTo(page, /^Reading 1\b/)
  await expect.poll(async () => (await services.requests('/plans')).length).toBe(3)
  await page.mouse.wheel(0, -5000)
  await scrollTo(page, /^Reading 9\b/)
})

test('a plan that fails to load offers a retry, and one that is gone says so', async ({
  page,
  services,
}) => {
  await signIn(page)
  await openPlans(page)
  await services.addRule({ path: '*/plans/58', drop: true })
  await listRow(page, 'Love in two days').click()
  await button(page, 'Try again').click()
  await expect(page.getByRole('heading', { name: 'DAY 1 of 2' })).toBeVisible()

  await askService(services, 'DELETE plans/58')
  await page.reload()
  await expectScreen(page, 'Plan deleted.')
})

test('a guest who follows a link to "Easter week" signs in to start it', async ({
  page,
  services,
}) => {
  await enterAsGuest(page)
  await page.goto(
    await makeLink(services, 'plan', { planId: 70, user: { id: 1, name: 'Society' } }),
  )
  await expect(page.getByText('Plan by Sample Society')).toBeVisible()
  await button(page, 'More...').click()
  await expect(page.getByTestId('bottomMenu').getByRole('button')).toHaveText([/Share/])
  await pressBrowserBack(page)

  await listRow(page, 'John 12').click()
  await button(page, 'Sign in').click()
  await sendSignInForm(page, 'cleo')
  await startPlan(page, '2030-01-30')
  await expect(button(page, 'Continue Plan')).toBeVisible()
  await expect(page.getByRole('tab', { name: 'Feb 1' })).toBeVisible()
  await expect
    .poll(async () => JSON.stringify((await services.requests('/tags')).at(-1)))
    .toContain('featured_plan')
})

test('"Four days" has an empty day, and is put into another Bible', async ({ page, services }) => {
  await signIn(page)
  await openPlan(page, 'Four days')
  await expect(page.getByRole('tab', { name: 'Day 3' })).toBeDisabled()
  await button(page, 'Start Plan').click()
  await page.getByTestId('modal-backdrop').click()
  await expect(page.getByTestId('plan-day-status')).toHaveText('Not Started')

  await button(page, 'Change Bible or Language').click()
  await page.getByTestId('searchText').fill('King James')
  await services.addRule({ path: '*/translate', drop: true })
  await listRow(page, 'KJV').first().click()
  await button(page, 'Try again').click()
  await expect(button(page, 'Save')).toBeVisible()

  await button(page, 'Change Bible or Language').click()
  await expectScreen(page, 'Select Language')
  await scrollTo(page, /^Spanish/)
  await listRow(page, 'Spanish').click()
  await page.getByRole('button', { name: /R60/ }).click()
  await expect(listRow(page, 'Mateo 6')).toBeVisible()

  await button(page, 'Save').click()
  await expect(dialog(page)).toContainText('Some content is unavailable.')
  await page.getByTestId('dialog-confirm').click()
  await expect(button(page, 'Start Plan')).toBeVisible()
  expect(await services.requests('/translate')).toHaveLength(3)
  await button(page, 'Back').click()
  await button(page, 'Back').click()
  await expect(listRow(page, 'Four days')).toHaveCount(2)
})

test('an empty day does not keep a plan from being completed', async ({ page, services }) => {
  await askService(services, 'POST plans/59/start', { start_date: '2030-01-01' })
  for (const day of [591, 592, 594])
    await askService(services, `POST plans/day/${day}/complete`, {})
  await signIn(page)
  await openPlan(page, 'Four days')
  await expect(page.getByTestId('plan-day-status')).toHaveText('Completed')
  await expect(button(page, 'Continue Plan')).toBeHidden()
  await button(page, 'Back').click()
  await expect(page.getByRole('heading', { name: 'In Progress' })).toBeHidden()
})

test('a plan of 1,094 days renders and fetches only the days in view', async ({
  page,
  services,
}) => {
  const { id } = await askService(services, 'POST plans', { name: 'Long', days: 1094 })
  const strip = page.getByTestId('plan-day-strip')
  await signIn(page)
  await openPlan(page, 'Long')
  await strip.evaluate((view) => (view.scrollLeft = view.scrollWidth))
  await page.getByRole('tab', { name: 'Day 1094' }).click()
  await expect(page.getByText('Day 1094 is empty.')).toBeVisible()

  await chooseFromMenu(page, 'Share')
  await expect(page.getByTestId('share-sheet')).toContainText('Long - Plan by Ann Lee')
  expect(await strip.locator('[role=tab]').count()).toBeLessThan(30)
  expect((await services.requests('/playlists/')).length).toBeLessThan(20)
  expect(await services.requests(`/plans/${id}`)).toHaveLength(1)
})
