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
