import { expect } from '@playwright/test'

import { enterAsGuest, goBack, openFirstChapter, signIn } from './support/steps'
import { test } from './support/test'

test('Discover opens a collection, and a chapter after it', async ({ phone }) => {
  await enterAsGuest(phone)
  await phone.expectText('King James Version')
  await phone.find({ id: 'chip', within: 'discover-countries' })
  await phone.press({ label: 'Easter' })
  await phone.expectText('The Last Week')
  // The button works once My Bible is known to be downloadable.
  await expect(async () => {
    await phone.press({ label: 'Download', within: 'collection-playlist-502' })
    await phone.find({ label: /^Download(ing|ed)/ })
  }).toPass()
  await phone.find({ label: 'Downloaded' })
  await goBack(phone)
  await openFirstChapter(phone)
})

test('a decision is refused, then made', async ({ phone, services }) => {
  await signIn(phone, 'ben')
  await phone.press('discover-donate')
  await phone.expectText('But God commends his own love')
  await phone.press('accept-jesus-today')
  await phone.type('decision-name', 'Ben')

  // The service's message opens as a second dialog over the first.
  await services.addRule({ method: 'PUT', path: '/society/api/users/*', status: 503 })
  await phone.press('accept-jesus-decision')
  await phone.press('dialog-confirm')
  await phone.press('accept-jesus-decision')
  await phone.expectText('Ben accepted Jesus Christ on')
})
