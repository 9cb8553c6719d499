import { users } from '@dev/journeys/support/steps'
import { enterAsGuest, openTab, signIn, signOut } from './support/steps'
import { expect, test } from './support/test'

test('a guest sees every tab', async ({ phone }) => {
  await enterAsGuest(phone)
  for (const tab of ['bible', 'library', 'account', 'discover'] as const) await openTab(phone, tab)
  await phone.find('discover-search')
})

test('the return key goes on to the next field, under the same keyboard', async ({ phone }) => {
  await phone.press('loginButton')
  const { props } = await phone.find('email')
  expect(props).toMatchObject({ returnKeyType: 'next', submitBehavior: 'submit' })
  await phone.submit('email')
  await phone.expectFocus('password')
})

test('a sign-in outlasts a restart, and ends with the sign-out', async ({ phone }) => {
  await signIn(phone)
  phone.lock()
  await phone.waitFor('the saved state', () => phone.native.storage.values.has('persist:root'))
  phone.quit()

  await signOut(phone)
})

test('a provider signs in through its redirect URL', async ({ phone }) => {
  const { authSession } = phone.native
  authSession.person = users.ann.email
  await phone.press('loginButton')
  await phone.press('google-sign-in')
  await phone.find('tab-discover')
  expect(authSession.redirectUrl).toMatch(/^tavora:\/\/signed-in\?code=/)
})
