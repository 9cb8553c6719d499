import { openTab, signIn } from './support/steps'
import { test } from './support/test'

test('a book is downloaded behind a locked screen, and read offline', async ({
  phone,
  services,
}) => {
  await services.setShortAudio(true)
  await services.addRule({ path: '/hlx/api/download/*/MRK', delay_ms: 500, times: 0 })
  await signIn(phone)
  await openTab(phone, 'bible')
  await phone.press({ label: 'Download Mark' })
  await phone.press('dialog-confirm')
  await phone.waitFor('a request', async () => (await services.requests('/MRK')).length)

  phone.lock()
  const recordings = () => [...phone.native.files.keys()].filter((uri) => uri.endsWith('audio.mp3'))
  await phone.waitFor('all 16 recordings', () => recordings().length === 16)
  phone.unlock()

  await phone.goOffline()
  await openTab(phone, 'library')
  await phone.press('library-downloads')
  await phone.press({ label: /English Sample/, within: 'downloads-list' })
  await phone.press({ label: 'Mark', within: 'download-row-MRK' })
  await phone.longPress({ text: '16', within: 'chapterList' }, 'tooltipContainer')
  await phone.press('deleteButton')
  await phone.waitFor('the deletion', () => recordings().length === 15)

  await phone.press({ text: '1', within: 'chapterList' })
  await phone.press({ text: '1', within: 'verse-list' })
  await phone.find('verse')
})
