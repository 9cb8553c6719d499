import { expect, type Page } from '@playwright/test'
import { expectScreen, openTab } from './steps'

/** From any tab's first screen. */
export async function openAccountForm(page: Page) {
  await openTab(page, 'account')
  await page.getByTestId('account-edit-account').click()
  await expectScreen(page, 'Edit Account')
}

export async function fillFields(page: Page, texts: Record<string, string>) {
  for (const [testId, text] of Object.entries(texts)) await page.getByTestId(testId).fill(text)
}

export async function saveAccountForm(page: Page) {
  await page.getByTestId('edit-account-save').click()
  await expect(page.getByTestId('edit-account-save')).toHaveCount(0)
}

export async function editAccount(page: Page, texts: Record<string, string>) {
  await openAccountForm(page)
  await fillFields(page, texts)
  await saveAccountForm(page)
}
