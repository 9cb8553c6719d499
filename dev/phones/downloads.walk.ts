import { openTab, signIn } from './support/steps'
import type { Phone } from './support/createPhone'
import { expect, test } from './support/test'

const getRecordings = (phone: Phone) =>
  [...phone.native.files.keys()].filter((uri) => uri.endsWith('audio.mp3'))

const areHeld = (phone: Phone) =>
  phone.native.downloader.held().filter((id) => id.endsWith('audioMp3')).length === 3

/** Its three recordings are complete, but are reported only when the returned function is called. */
async function downloadTitus(phone: Phone) {
  await signIn(phone)
  await openTab(phone, 'bible')
  const release = phone.native.downloader.hold()
  await phone.press({ label: 'Download Titus' })
  await phone.press('dialog-confirm')
  await phone.waitFor('three transfers', () => areHeld(phone))
  return release
}

async function quitOnceSaved(phone: Phone) {
  await phone.waitFor('the saved queue', () =>
    phone.native.storage.values.get('persist:root')?.includes('"audiosToDownload":3'),
  )
  phone.quit()
}

test('a book is downloaded behind a locked screen, and read offline', async ({
  phone,
  services,
}) => {
  await services.setShortAudio(true)
  await services.addRule({ path: '/hlx/api/download/*/MRK', delay_ms: 500, times: 0 })
  await signIn(phone)
  await openTab(phone, 'bible')
  const release = phone.native.downloader.hold()
  await phone.press({ label: 'Download Mark' })
  await phone.press('dialog-confirm')
  await phone.waitFor('a request', async () => (await services.requests('/MRK')).length)

  phone.lock()
  // iOS queues them all by itself.
  const expected = phone.os === 'ios' ? 16 : 8
  const getTransfers = () =>
    phone.native.downloader.tasks().filter((id) => id.endsWith('-audioMp3'))
  await phone.waitFor(`${expected} transfers`, () => getTransfers().length === expected)
  phone.native.downloader.stall()
  release()
  await phone.waitFor('all 16 recordings', () => getRecordings(phone).length === 16)
  expect(phone.countKeptCommits()).toBeLessThan(8)
  phone.unlock()

  await phone.goOffline()
  await openTab(phone, 'library')
  await phone.press('library-downloads')
  await phone.press({ label: /English Sample/, within: 'downloads-list' })
  await phone.press({ label: 'Mark', within: 'download-row-MRK' })
  await phone.longPress({ text: '16', within: 'chapterList' }, 'tooltipContainer')
  await phone.press('deleteButton')
  await phone.waitFor('the deletion', () => getRecordings(phone).length === 15)

  await phone.press({ text: '1', within: 'chapterList' })
  await phone.press({ text: '1', within: 'verse-list' })
  await phone.find('verse')
})

test('transfers that outlive the app are taken over, and failed ones are repeated', async ({
  phone,
  services,
}) => {
  const requested = async (path: string) => (await services.requests(path)).length
  await services.setShortAudio(true)
  await signIn(phone)
  await openTab(phone, 'bible')
  const release = phone.native.downloader.hold()
  await phone.press({ label: 'Download Titus' })
  await phone.press('dialog-confirm')
  await phone.waitFor('three transfers', async () => (await requested('.mp3')) === 3)
  await quitOnceSaved(phone)

  // The first fails once it is taken over. The third is slow to ask for its transfer, which fails
  // meanwhile.
  await services.addRule({ path: '/hlx/api/timestamps/*/TIT/3', delay_ms: 6000 })
  await services.clearRequests()
  await openTab(phone, 'bible')
  await phone.expectText('(0/3)')
  await phone.waitFor('the list of tasks', phone.native.downloader.wasListed)
  phone.lock()
  for (const chapter of [1, 3]) phone.native.downloader.expire(`ENGJXR-TIT-${chapter}-audioMp3`)
  release()
  await phone.waitFor('all recordings', () => getRecordings(phone).length === 3)
  expect(await requested('.mp3')).toBe(2)
})

test('a download goes on after a switch to Arabic has restarted the app', async ({
  phone,
  services,
}) => {
  await services.setShortAudio(true)
  const release = await downloadTitus(phone)
  const { native } = phone
  await openTab(phone, 'account')
  await phone.press('account-display-language')
  await phone.press({ label: /^Arabic/ })
  await phone.press('dialog-confirm')
  await phone.waitFor('the restart', () => phone.native !== native)
  await phone.waitFor('the list of tasks', () => phone.native.downloader.wasListed())

  release()
  await phone.waitFor('all recordings', () => getRecordings(phone).length === 3)
})

test('recordings that arrive while the app is not running are not fetched again', async ({
  phone,
  services,
}) => {
  await services.setShortAudio(true)
  const release = await downloadTitus(phone)
  await quitOnceSaved(phone)
  release()
  await services.clearRequests()

  await openTab(phone, 'bible')
  await phone.waitFor('all recordings', () => getRecordings(phone).length === 3)
  expect(await services.requests('.mp3')).toEqual([])
})

test('a login page that arrives while the app is not running is not kept as a recording', async ({
  phone,
  services,
}) => {
  await services.setShortAudio(true)
  await services.addRule({ path: '*TIT*.mp3', html: '<!doctype html><title>Sign in</title>' })
  const release = await downloadTitus(phone)
  await quitOnceSaved(phone)
  release()

  await openTab(phone, 'bible')
  await phone.waitFor('all recordings', () => getRecordings(phone).length === 3)
  for (const uri of getRecordings(phone)) expect(phone.native.files.get(uri)).toMatch(/^\d+$/)
})

test('a full phone pauses the downloads', async ({ phone, services }) => {
  await services.setShortAudio(true)
  await signIn(phone)
  await openTab(phone, 'bible')
  await phone.press({ label: 'Download Mark' })
  await phone.press('dialog-confirm')
  phone.native.downloader.fillStorage()
  await phone.expectText('may not be enough space')
  expect((await services.requests('.mp3')).length).toBeLessThanOrEqual(8)
})

test('a lost connection and a pause leave what has arrived of the recordings', async ({
  phone,
  services,
}) => {
  await services.setShortAudio(true)
  const release = await downloadTitus(phone)

  phone.lock()
  await phone.goOffline()
  phone.native.downloader.lose('ENGJXR-TIT-1-audioMp3')
  await phone.goOnline()
  await phone.waitFor('the lost transfer', () => areHeld(phone))
  phone.unlock()
  if (phone.os === 'ios') phone.native.network.failProbe()

  await phone.press('sync-audio-play-pause')
  await phone.find({ label: 'Play', id: 'sync-audio-play-pause' })
  release()
  await phone.expectText('(0/3)')
  expect(getRecordings(phone)).toEqual([])
  await phone.press('sync-audio-play-pause')
  await phone.waitFor('all recordings', () => getRecordings(phone).length === 3)
  expect(await services.requests('.mp3')).toHaveLength(4)
  await phone.waitFor('the end of all tasks', () => phone.native.downloader.tasks().length === 0)
})
