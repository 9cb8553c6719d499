import type { Page } from '@playwright/test'
import { deleteRow, listRow, scrollTo } from './support/listSteps'
import { askService, openPlan, startPlan } from './support/planSteps'
import { john3, openReader, verse } from './support/readerSteps'
import { startListening } from './support/soundSteps'
import { expectScreen, openTab, signIn, whenRequestEnds } from './support/steps'
import { expect, test } from './support/test'

test.use({ permissions: ['notifications'], timezoneId: 'America/Los_Angeles' })

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name })

test('a note that another device has deleted can be deleted here too', async ({
  page,
  services,
}) => {
  await signIn(page)
  await openTab(page, 'library')
  await page.getByTestId('library-notes').click()
  await scrollTo(page, /Read again at Easter/)
  await askService(services, 'DELETE users/1001/notes/77')

  await deleteRow(page, /Read again at Easter/)
  const deleted = whenRequestEnds(page, /notes\/77/)
  await button(page, 'Back').click()
  await deleted
  await page.getByTestId('library-notes').click()
  await page.getByTestId('searchText').fill('Easter')
  await expect(page.getByText('No Results Found')).toBeVisible()
  await expect(page.getByTestId('dialog')).toHaveCount(0)
})

test('a note that another device has deleted is not found by the filter', async ({
  page,
  services,
}) => {
  async function addNote(notes: string, verse: number) {
    const passage = { bible_id: 'ENGJXR', book_id: 'JHN', book_name: 'John', chapter: 3 }
    const note = { ...passage, verse_start: verse, verse_end: verse, notes }
    const path = 'users/1002/notes'
    const { data } = await askService<{ data: { id: number } }>(
      services,
      `POST ${path}`,
      note,
      'ben',
    )
    return `${path}/${data.id}`
  }
  await addNote('Advent', 1)
  const easter = await addNote('Easter', 2)
  const copied = whenRequestEnds(page, /notes\?/)
  await signIn(page, 'ben')
  await copied
  await askService(services, `DELETE ${easter}`, undefined, 'ben')

  await openTab(page, 'library')
  await page.getByTestId('library-notes').click()
  await expect(button(page, /Advent/)).toBeVisible()
  await page.getByTestId('searchText').fill('Easter')
  await expect(page.getByText('No Results Found')).toBeVisible()
})

test('all that another device has added meanwhile is found by the filter, and played', async ({
  page,
  services,
}) => {
  const copied = [/notes\?/, /highlights\?/].map((url) => whenRequestEnds(page, url))
  await signIn(page, 'ben')
  await Promise.all(copied)
  const passage = { bible_id: 'ENGJXR', book_id: 'JHN', book_name: 'John', chapter: 3 }
  for (let verse = 1; verse <= 16; verse++) {
    const place = { ...passage, verse_start: verse, verse_end: verse }
    const add = (kind: string, fields: object) =>
      askService(services, `POST users/1002/${kind}`, { ...place, ...fields }, 'ben')
    await add('notes', { notes: `Note ${verse}.` })
    await add('highlights', { highlight_start: 1, highlighted_color: '#FFC445' })
  }

  await openTab(page, 'library')
  await page.getByTestId('library-notes').click()
  await expect(button(page, /Note 16\./)).toBeVisible()
  await page.getByTestId('searchText').fill('Note 1.')
  await expect(button(page, /Note 1\./)).toBeVisible()

  await button(page, 'Back').click()
  await page.getByTestId('library-highlights').click()
  await page.getByTestId('play-highlights').click()
  await scrollTo(page, /^John 3:1\b/)
})

test('a verse that another device has bookmarked is marked once the reader is back in front', async ({
  page,
  services,
}) => {
  await signIn(page)
  await openReader(page, services, john3)
  await expect(verse(page, 5).getByTestId('verse-bookmark')).toBeVisible()
  const passage = { bible_id: 'ENGJXR', book_id: 'JHN', book_name: 'John', chapter: 3 }
  await askService(services, 'POST users/1001/bookmarks', { ...passage, verse_start: 2 })

  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await expect(verse(page, 2).getByTestId('verse-bookmark')).toBeVisible()
})

test('a plan that another device has reset begins anew here, also from the player', async ({
  page,
  services,
}) => {
  await askService(services, 'POST plans/58/start', { start_date: '2030-01-01' })
  await askService(services, 'POST plans/day/581/complete', {})
  await startListening(page)
  await signIn(page)
  await openPlan(page, 'Love in two days')
  await button(page, 'Continue Plan').click()
  await expectScreen(page, 'Love in two days - Day 2')
  await page.getByTestId('reader-leave').click()
  await expect(page.getByRole('heading', { name: 'DAY 2 of 2' })).toBeVisible()

  await askService(services, 'POST plans/58/reset', { start_date: '2030-01-01' })
  await button(page, 'Back').click()
  await listRow(page, 'Love in two days').click()
  await expect(page.getByRole('heading', { name: 'DAY 1 of 2' })).toBeVisible()
  await button(page, 'Continue Plan').click()
  await expectScreen(page, 'Love in two days - Day 1')
})

test('a plan that another device has finished reminds no more', async ({ page, services }) => {
  await page.clock.install({ time: new Date('2030-03-06T12:00-08:00') })
  await signIn(page)
  await openPlan(page, 'Love in two days')
  await startPlan(page, '2030-03-07')
  await expect(page.getByTestId('planReminder')).toHaveText(/10:00/)
  await button(page, 'Back').click()
  await button(page, 'Back').click()

  await askService(services, 'POST plans/day/581/complete', {})
  await askService(services, 'POST plans/day/582/complete', {})
  const refreshed = whenRequestEnds(page, /plans\?.*page=1/)
  await page.reload()
  await refreshed
  const now = await page.evaluate(() => Date.now())
  await page.clock.fastForward(Date.parse('2030-03-07T10:01-08:00') - now)
  await page.clock.runFor(1000)
  await expect(page.getByTestId('notification-banner')).toHaveCount(0)
})
