import { makeLink } from '@dev/journeys/support/steps'
import { enterAsGuest } from './support/steps'
import { test } from './support/test'

test('a shared link opens its chapter, in the running app and at its start', async ({
  phone,
  services,
}) => {
  async function openLink(chapter: number) {
    const link = await makeLink(services, 'chapter', { bibleId: 'ENGJXR', bookId: 'JHN', chapter })
    phone.openUrl(link.replace(services.url, 'https://links.example.org'))
    await phone.find({ text: `John ${chapter}`, within: 'chapter-detail' })
  }

  await enterAsGuest(phone)
  await openLink(3)
  phone.lock()
  await phone.waitFor('the saved state', () => phone.native.storage.values.has('persist:root'))
  phone.quit()
  await openLink(1)
})
