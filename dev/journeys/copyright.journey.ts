import type { Page } from '@playwright/test'
import { john3, openReader } from './support/readerSteps'
import { enterAsGuest, expectScreen } from './support/steps'
import { expect, test } from './support/test'

const path = '/hlx/api/bibles/*/copyright'

const provider = (page: Page, name: string) => page.getByRole('button', { name })

async function openCopyright(page: Page) {
  await page.getByRole('button', { name: 'Learn More' }).click()
  await expectScreen(page, 'Copyright Info')
}

test.beforeEach(async ({ page, services }) => {
  await enterAsGuest(page)
  await openReader(page, services, john3)
})

test('each notice shows once, with logos online and names offline', async ({ page, device }) => {
  await openCopyright(page)
  // A list given to `toHaveText` must match in number and order, so a repeated notice would fail
  // here.
  await expect(page.getByTestId('copyright-entry')).toHaveText([
    /^The Bible Text is brought to you by:.*Public domain\.The text of the World English Bible\.$/,
    /^The Bible Audio is brought to you by:.*Synthetic speech/,
  ])
  for (const name of ['Sample Society', 'Sample Studio']) {
    // An image that has not loaded, or failed to, reports a natural width of 0.
    await expect(provider(page, name).locator('img')).not.toHaveJSProperty('naturalWidth', 0)
  }

  await provider(page, 'Sample Studio').click()
  // Waiting starts before the click on Continue, since a tab that opened earlier would be missed.
  const opening = page.context().waitForEvent('page')
  await page.getByRole('button', { name: 'Continue' }).click()
  await expect(await opening).toHaveURL(/site\/sample-studio$/)

  await device.goOffline()
  await expect(provider(page, 'Sample Society')).toHaveText('Sample Society')
  await expect(provider(page, 'Sample Players')).toHaveText('Sample Players')
})

test('a logo that cannot be rendered says so', async ({ page, services }) => {
  await openReader(page, services, { ...john3, bibleId: 'SPABDA' })
  await openCopyright(page)
  await expect(provider(page, 'Sample Press')).toHaveText('Error')
})

test('a failed load can be retried; a provider needs no logo or site', async ({
  page,
  services,
}) => {
  await services.addRule({ path, drop: true, times: 0 })
  await openCopyright(page)
  const retry = page.getByRole('button', { name: 'Try Again' })
  await expect(retry).toBeVisible()

  const organizations = [{ id: 1, logos: [], translations: [{ name: 'Plain Press' }] }]
  const copyright = { copyright: 'Free to all.', organizations }
  // The film's notice comes first and has the same text: filtering it out must not drop the other.
  const body = ['video_stream', 'text_plain'].map((type) => ({ id: type, type, copyright }))
  // This rule covers the same path as the dropping one and has to take its place for the retry to
  // succeed.
  await services.addRule({ path, status: 200, body })
  await retry.click()
  await expect(page.getByTestId('copyright-entry')).toHaveText([
    /Bible Text.*Plain Press.*Free to all/,
  ])
  // `provider` looks for buttons. The name was found in the notice above, so without a site it is
  // plain text.
  await expect(provider(page, 'Plain Press')).toHaveCount(0)
})
