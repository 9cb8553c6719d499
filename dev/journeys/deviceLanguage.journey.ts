/*
 * Starts the app on devices set to German and to Arabic and checks that texts, `lang` and `dir`
 * follow the device without a choice in the app. Most expected texts come from the app's own
 * locale files. The loop makes one block per locale, because `test.use` applies to a whole block.
 */
import arabic from '@/i18n/locales/ar.json'
import german from '@/i18n/locales/de.json'
import { openFinder } from './support/finderSteps'
import { openTab, pressBrowserBack } from './support/steps'
import { expect, test } from './support/test'

for (const { locale, texts, direction, bibles } of [
  { locale: 'de-AT', texts: german, direction: 'ltr', bibles: 'Deutsch Versionen' },
  { locale: 'ar-EG', texts: arabic, direction: 'rtl', bibles: 'النسخ العربية' },
]) {
  test.describe(`on a device set to ${locale}`, () => {
    test.use({ locale })

    test('the first start has its texts and direction, and a restart keeps the direction', async ({
      page,
    }) => {
      await page.goto('/')
      await expect(page.getByTestId('loginButton')).toContainText(texts.logIn, { ignoreCase: true })
      await expect(page.locator('html')).toHaveAttribute('dir', direction)
      // The region is cut off: 'de-AT' gives 'de' and 'ar-EG' gives 'ar'.
      await expect(page.locator('html')).toHaveAttribute('lang', locale.slice(0, 2))

      await page.getByTestId('createAccountLaterButton').click()
      await openFinder(page)
      await expect(page.getByRole('heading', { name: bibles })).toBeVisible()
      await pressBrowserBack(page)
      await openTab(page, 'account')
      await expect(page.getByRole('heading', { name: texts.myAccount })).toBeVisible()

      // "Über Uns" would be a spelling mistake.
      await page.getByTestId('account-about-bible').click()
      const title = page.getByTestId('screen-header').getByRole('heading')
      // `useInnerText` reads the title as displayed, including capitals added by styles, which the
      // default text content would hide.
      await expect(title).toHaveText(texts.aboutLumoraBibleApp, { useInnerText: true })

      await page.reload()
      await expect(page.locator('html')).toHaveAttribute('dir', direction)
    })
  })
}
