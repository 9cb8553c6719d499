import { enterAsGuest, openTab } from './support/steps'
import { test } from './support/test'

test('the finder finds a language', async ({ phone }) => {
  await enterAsGuest(phone)
  await openTab(phone, 'bible')
  await phone.press('my-bible-select')
  await phone.type({ type: /TextInput/ }, 'Españ')
  await phone.expectText('Español')
})
