import type { Locator, Page } from '@playwright/test'
import { chooseBible, pickerCell } from './support/bibleSteps'
import { putDownloadedChapter } from './support/downloadSteps'
import { catalogueRow, openFinder } from './support/finderSteps'
import { enterAsGuest, expectScreen, openTab, sentEvents } from './support/steps'
import { expectSaved } from './support/storedState'
import { expect, test } from './support/test'

const tab = (page: Page, name: string) => page.getByRole('tab', { name })

async function leftEdge(locator: Locator) {
  const box = await locator.boundingBox()
  if (!box) throw new Error('It is not on the screen.')
  return box.x
}

test('a new user goes from the first start to a verse, despite slow and failing responses', async ({
  page,
  services,
}) => {
  await services.addRule({ path: '/hlx/api/bibles/ENGJXR', delay_ms: 1000 })
  await services.addRule({ path: '/hlx/api/bibles/ENGJXR/book', drop: true, times: 0 })
  await enterAsGuest(page)
  await openTab(page, 'bible')
  await expect(page.getByTestId('my-bible-select')).toContainText('English Sample Version')
  await expectScreen(page, 'Something Went Wrong')

  await services.clearRules()
  await page.getByRole('button', { name: 'Try again' }).click()
  await expect(tab(page, 'New Testament')).toHaveAttribute('aria-selected', 'true')
  await page.getByTestId('book-REV').scrollIntoViewIfNeeded()
  await expect(page.getByTestId('book-MAT')).not.toBeInViewport()
  await tab(page, 'Old Testament').click()
  await expect(page.getByTestId('book-GEN')).toBeInViewport()

  await page.getByTestId('book-PSA').click()
  await expectScreen(page, 'Psalms')
  await pickerCell(page, 'chapterList', 23).click()
  await expectScreen(page, 'Psalms 23')
  await expect(page.getByTestId('verse-list').getByRole('button')).toHaveCount(6)
  await pickerCell(page, 'verse-list', 4).click()
  await expect(page.getByText('the valley of the shadow of death')).toBeInViewport()
})

test('a first start without a connection gets its Bible when that returns', async ({
  page,
  device,
  services,
}) => {
  await services.addRule({ path: '*/bibles/defaults/*', drop: true, times: 0 })
  await enterAsGuest(page)
  await openTab(page, 'bible')
  await device.goOffline()
  await expect(page.getByRole('button', { name: 'Select Bible', exact: true })).toBeVisible()

  await services.clearRules()
  await device.goOnline()
  await expect(page.getByTestId('book-MAT')).toBeVisible()
})

test('a Bible chosen without a connection has its name', async ({ page, device }) => {
  await enterAsGuest(page)
  const row = catalogueRow(page, 'King James Version')
  await expect(row).toBeVisible()
  await device.goOffline()
  await row.click()
  await expect(page.getByTestId('my-bible-select')).toContainText('King James Version')
})

test('a Bible picked in the finder just before the connection fails keeps its name', async ({
  page,
  device,
  services,
}) => {
  await enterAsGuest(page)
  await openFinder(page)
  await page.getByRole('textbox').fill('Reina')
  const row = catalogueRow(page, 'Reina-Valera 1909')
  await expect(row).toBeVisible()
  await services.setOffline(true)
  await row.click()
  await expect(page.getByTestId('my-bible-select')).toContainText('Reina-Valera')

  await expectSaved(device, 'Reina-Valera')
  await page.reload()
  await openTab(page, 'bible')
  await expect(page.getByTestId('my-bible-select')).toContainText('Reina-Valera')
})

test('a swipe changes the testament and opens no book', async ({ page }) => {
  await enterAsGuest(page)
  await openTab(page, 'bible')
  await page.getByTestId('book-MRK').hover({ position: { x: 340, y: 20 } })
  const y = ((await page.getByTestId('book-MRK').boundingBox())?.y ?? 0) + 20
  await page.mouse.down()
  await page.mouse.move(30, y, { steps: 8 })
  await page.mouse.up()

  await expect(page.getByTestId('book-GEN')).toBeInViewport({ ratio: 0.9 })
  await expectScreen(page, 'My Bible')
})

test('an Arabic Bible runs right to left under an English interface', async ({
  page,
  services,
}) => {
  await enterAsGuest(page)
  await chooseBible(page, 'Arabic sample')
  await expect.poll(() => sentEvents(services, 'myBibleChange')).toMatchObject([{ id: 'ARBVDV' }])

  const row = page.getByTestId('book-row-JHN')
  expect(await leftEdge(row.getByText('يوحنا'))).toBeGreaterThan(
    await leftEdge(row.getByTestId('download-book')),
  )
  await page.getByTestId('book-JHN').click()
  await expectScreen(page, 'يوحنا')
  await expect
    .poll(
      async () =>
        (await leftEdge(pickerCell(page, 'chapterList', 1))) -
        (await leftEdge(pickerCell(page, 'chapterList', 3))),
    )
    .toBeGreaterThan(100)
})

test('the apocrypha follow the New Testament, on which another Bible opens', async ({ page }) => {
  await enterAsGuest(page)
  await openTab(page, 'bible')
  await tab(page, 'Old Testament').click()
  await chooseBible(page, 'German sample with apocrypha')

  await expect(page.getByTestId('my-bible-tabs').getByRole('tab')).toHaveText([
    'New Testament',
    'Apocrypha',
  ])
  await expect(page.getByTestId('book-JHN')).toBeVisible()
  await tab(page, 'Apocrypha').click()
  await expect(page.getByTestId('book-JHN')).toBeHidden()
  await expect(page.getByTestId('download-book')).toHaveCount(1)
})

test('without a connection only downloaded chapters open', async ({ page, device, services }) => {
  await enterAsGuest(page)
  await openTab(page, 'bible')
  await expect(page.getByTestId('book-JHN')).toBeVisible()
  await putDownloadedChapter(page, device, services, {
    bibleId: 'ENGJXR',
    bookId: 'JHN',
    chapter: 3,
  })
  await openTab(page, 'bible')
  await expect(page.getByTestId('book-row-JHN').getByTestId('progress-ring')).toBeVisible()

  await device.goOffline()
  await expect(page.getByTestId('download-bible-download-all')).toBeDisabled()
  await expect(page.getByTestId('download-book')).toHaveCount(0)
  await page.getByTestId('book-JHN').click()
  await pickerCell(page, 'chapterList', 2).click()
  await expect(page.getByText('No Network Connection')).toBeVisible()
  await page.getByTestId('dialog-confirm').click()
  await pickerCell(page, 'chapterList', 3).click()
  await expect(page.getByTestId('verse-list')).toBeVisible()
})
