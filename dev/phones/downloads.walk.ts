import { openTab, signIn } from './support/steps'
import { expect, test } from './support/test'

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

test('transfers that outlive the app are taken over, and failed ones are repeated', async ({
  phone,
  services,
}) => {
  const requested = async (path: string) => (await services.requests(path)).length
  const recordings = () => [...phone.native.files.keys()].filter((uri) => uri.endsWith('audio.mp3'))
  await services.setShortAudio(true)
  await signIn(phone)
  await openTab(phone, 'bible')
  const release = phone.native.downloader.hold()
  await phone.press({ label: 'Download Titus' })
  await phone.press('dialog-confirm')
  await phone.waitFor('three transfers', async () => (await requested('.mp3')) === 3)
  await phone.waitFor('the saved queue', () =>
    phone.native.storage.values.get('persist:root')?.includes('"audiosToDownload":3'),
  )
  phone.quit()

  // The first fails once it is taken over. The third is slow to ask for its transfer, which fails
  // meanwhile.
  await services.addRule({ path: '/hlx/api/timestamps/*/TIT/3', delay_ms: 6000 })
  await services.clearRequests()
  // The copyright was still queued. The answer leads to the Bible tab.
  await phone.press('dialog-confirm')
  await phone.expectText('(0/3)')
  await phone.waitFor('the list of tasks', phone.native.downloader.wasListed)
  phone.lock()
  for (const chapter of [1, 3]) phone.native.downloader.expire(`ENGJXR-TIT-${chapter}-audioMp3`)
  release()
  await phone.waitFor('all recordings', () => recordings().length === 3)
  expect(await requested('.mp3')).toBe(2)
})
