import { expect, type Page } from '@playwright/test'
import { config } from '@/config'
import type { Switches } from '@dev/testing/switches'
import { listRow } from './listSteps'
import { expectScreen, openTab } from './steps'

export async function openPlans(page: Page) {
  await openTab(page, 'library')
  await page.getByTestId('library-plans').click()
  await expectScreen(page, 'My Plans')
}

export async function openPlan(page: Page, name: string) {
  await openPlans(page)
  await listRow(page, name).click()
  await expectScreen(page, name)
  await expect(page.getByTestId('plan-detail')).toBeVisible()
}

/** Confirms the date or time picker that is open, with its own value unless one is given. */
export async function pick(page: Page, value?: string) {
  if (value) await page.getByTestId('dt-input').fill(value)
  await page.getByTestId('dt-save-button').click()
}

/** Starts the open plan on a day written "yyyy-MM-dd", or today. */
export async function startPlan(page: Page, day?: string) {
  await page.getByRole('button', { name: 'Start Plan' }).click()
  await pick(page, day)
}

export async function chooseFromMenu(page: Page, name: string) {
  await page.getByRole('button', { name: 'More...' }).click()
  await page.getByTestId('bottomMenu').getByRole('button', { name }).click()
}

interface StoredPlan {
  id: number
  name: string
  start_date: string | null
  percentage_completed: number
  days: {
    id: number
    playlist: { id: number; external_content: string | null; items: { id: number }[] }
  }[]
}

/** Sends a request such as "GET plans/58" as a sample user, past the app. */
export async function askService<Body = StoredPlan>(
  services: Switches,
  request: string,
  body?: object,
  user = 'ann',
) {
  const [method, path] = request.split(' ')
  const response = await fetch(
    `${services.url}/society/api/${path}?api_token=sample-token-${user}`,
    {
      method,
      headers: { 'Content-Type': 'application/json', key: config.appServiceKey, v: '4' },
      body: body && JSON.stringify(body),
    },
  )
  const text = await response.text()
  const isJson = response.headers.get('content-type')?.includes('json')
  return (isJson ? JSON.parse(text) : undefined) as Body
}
