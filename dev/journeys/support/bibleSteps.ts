import { expect, type Page } from '@playwright/test'
import { openTab } from './steps'

interface Place {
  /** "JHN" */
  bookId: string
  chapter: number
  /** The label of the testament's tab, unless that tab is open already. */
  testament?: string
  /** `false` if no verse picker opens: the setting is off, or the Bible has no text. */
  verse?: number | false
}

/** A numbered cell of the open picker. Roles find only the screen on top. */
export const pickerCell = (page: Page, grid: 'chapterList' | 'verse-list', number: number) =>
  page.getByTestId(grid).getByRole('button', { name: String(number), exact: true })

/** From any tab's first screen through the Bible tab and the pickers to the reader. */
export async function openChapter(page: Page, { bookId, chapter, testament, verse = 1 }: Place) {
  await openTab(page, 'bible')
  if (testament) await page.getByRole('tab', { name: testament }).click()
  await page.getByTestId(`book-${bookId}`).click()
  await pickerCell(page, 'chapterList', chapter).click()
  if (verse) {
    // On a busy machine the sliding picker can appear stable and then move under the click.
    await expect(page.getByTestId('verse-list')).toBeInViewport({ ratio: 0.999 })
    await pickerCell(page, 'verse-list', verse).click()
  }
  await expect(page.getByRole('button').and(page.getByTestId('chapter-item'))).toHaveCount(0)
}

/** From any tab's first screen, makes the Bible of this name My Bible through the finder. */
export async function chooseBible(page: Page, name: string) {
  await openTab(page, 'bible')
  await page.getByTestId('my-bible-select').click()
  await page.getByRole('textbox').fill(name)
  await page.getByRole('button', { name }).first().click()
  await expect(page.getByTestId('my-bible-select')).toBeVisible()
  await expect(page.getByTestId('my-bible-tabs')).toBeVisible()
}
