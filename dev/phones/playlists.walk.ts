import { askService } from '@dev/journeys/support/planSteps'
import { goBack, openFirstChapter, openTab, signIn } from './support/steps'
import { expect, test } from './support/test'

test('a playlist plays on while the screen is locked, and is edited', async ({
  phone,
  services,
}) => {
  await signIn(phone)
  await openTab(phone, 'library')
  await phone.press('library-playlists')
  await phone.press({ text: 'Chapters' })
  await phone.press('playlist-play')
  const { audio } = phone.native
  await phone.waitFor('the first passage', audio.playing)
  await phone.find('passage')

  phone.lock()
  audio.finishTrack()
  await phone.waitFor(
    'the second passage',
    () => audio.playing() && audio.lockScreenTitle()?.endsWith(' 23'),
  )
  audio.pressPrevious()
  await phone.waitFor(
    'the first passage',
    () => audio.playing() && !audio.lockScreenTitle()?.endsWith(' 23'),
  )
  audio.pressNext()
  await phone.waitFor(
    'the second passage again',
    () => audio.playing() && audio.lockScreenTitle()?.endsWith(' 23'),
  )
  phone.unlock()
  await phone.press('reader-leave')

  await phone.press('playlist-menu')
  await phone.press({ text: 'Edit' })
  await phone.type('playlist-name', 'Evening')
  await phone.press('saveButton')
  await phone.expectGone('edit-playlist-list')
  await phone.press('playlist-translate')
  await phone.press({ text: /^King James/ })
  await phone.find('playlist-save')
  expect(await services.requests('/translate')).toHaveLength(1)
})

test('a chapter goes into a new playlist', async ({ phone }) => {
  await signIn(phone)
  await openFirstChapter(phone)
  await phone.press({ label: 'More...' })
  await phone.press({ label: 'Add to Playlist or Plan' })
  await phone.press('add-to-playlist')
  await phone.press('createPlaylist')
  await phone.type('playlist-name', 'First')
  await phone.press('saveButton')
  await phone.expectGone('playlist-name')
  await phone.expectGone('playlists-list')
})

test('highlights become a draft', async ({ phone }) => {
  await signIn(phone)
  await openTab(phone, 'library')
  await phone.press('library-highlights')
  await phone.press('play-highlights')
  await phone.find('playlist-save')
})

test('a playlist stays deleted if the app is closed while its deletion is being sent', async ({
  phone,
  services,
}) => {
  await signIn(phone)
  await openTab(phone, 'library')
  await phone.press('library-playlists')
  const finger = await phone.hold({ label: /^Chapters/ })
  await finger.moveTo({ x: -80 })
  await finger.lift()
  await services.addRule({ path: '*/playlists/*', method: 'DELETE', delay_ms: 60_000, times: 0 })
  await phone.press('swipe-action-delete')
  await goBack(phone)
  await phone.press('library-playlists')
  await phone.find({ label: /^Zeta/ })
  await phone.expectGone({ label: /^Chapters/ })

  phone.lock()
  await phone.waitFor('the saved deletion', () =>
    [...phone.native.storage.values.values()].some((text) => text.includes('"deletePlaylist"')),
  )
  phone.quit()
  await services.clearRules()
  await openTab(phone, 'library')
  await phone.waitFor('the deletion', async () => {
    const { data } = await askService<{ data: { name: string }[] }>(services, 'GET playlists')
    return data.length > 0 && !data.some(({ name }) => name === 'Chapters')
  })
})
