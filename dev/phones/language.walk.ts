import { makeLink } from '@dev/journeys/support/steps'
import arabic from '@/i18n/locales/ar.json'
import { enterAsGuest, openFirstChapter, openTab } from './support/steps'
import { expect, test } from './support/test'

test('an Arabic phone gets its texts without a connection, and mirrors', async ({ phone }) => {
  await phone.find('loginButton')
  phone.native.device.settings.languageTag = 'ar-EG'
  phone.quit()

  await phone.goOffline()
  await enterAsGuest(phone)
  await openTab(phone, 'account')
  await phone.expectText(arabic.myAccount)
  expect(phone.native.device.settings.isRTL).toBe(true)
})

test('a chapter opens in a mirrored layout', async ({ phone }) => {
  await phone.find('loginButton')
  Object.assign(phone.native.device.settings, { languageTag: 'ar-EG', isRTL: true })
  phone.quit()

  await enterAsGuest(phone)
  await openFirstChapter(phone)
})

test('Turkish capitals keep their dots', async ({ phone }) => {
  await phone.find('loginButton')
  phone.native.device.settings.languageTag = 'tr-TR'
  phone.quit()
  await phone.expectText('GİRİŞ YAP')
})

test('a switch to Arabic restarts the app, but does not open its first link again', async ({
  phone,
  services,
}) => {
  const place = { bibleId: 'ENGJXR', bookId: 'JHN', chapter: 3 }
  const link = await makeLink(services, 'chapter', place)
  phone.openUrl(link)
  await phone.find({ text: 'John 3', within: 'chapter-detail' })
  await phone.press({ label: 'Collapse' })

  await openTab(phone, 'account')
  await phone.press('account-display-language')
  await phone.press({ label: /^Arabic/ })
  await phone.press('dialog-confirm')
  await phone.expectText(arabic.discover)
  expect(phone.native.device.settings.isRTL).toBe(true)

  await openTab(phone, 'account')
  await phone.expectText(arabic.myAccount)
  expect(await services.requests(new URL(link).pathname.replace('/l/', '/links/'))).toHaveLength(1)
})
