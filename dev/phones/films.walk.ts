import { enterAsGuest, goBack, openFirstChapter } from './support/steps'
import { expect, test } from './support/test'

test('a film plays and is freed, and a chapter has the lock screen after it', async ({ phone }) => {
  await enterAsGuest(phone)
  const { audio, video } = phone.native
  const findFilm = (file: string) =>
    phone.waitFor(`${file} to play`, () =>
      video.players.find(({ source, playing }) => playing && source?.uri.includes(file)),
    )

  phone.openUrl('https://links.example.org/l/gospel-films')
  await phone.press({ label: 'Read More' })
  await phone.find('visit-website-button')
  await goBack(phone)
  await phone.press({ label: /^Mark 1:1-15/ })
  const first = await findFilm('MRK-1-1-15.mp4')
  first.setStatus('readyToPlay')

  await phone.press('video-player-next')
  const broken = await findFilm('MRK-1-16-45.m3u8')
  broken.setStatus('error')
  await phone.press({ label: 'Try again' })
  const retried = await findFilm('MRK-1-16-45.m3u8')
  retried.setStatus('readyToPlay')
  await phone.find({ label: 'Pause' })

  // As for an incoming call.
  retried.pause()
  await phone.press({ label: 'Play' })
  await findFilm('MRK-1-16-45.m3u8')

  await phone.press('video-player-back')
  await phone.waitFor('the players to be freed', () =>
    [first, broken, retried].every(({ isReleased, playing }) => isReleased && !playing),
  )

  await goBack(phone)
  await openFirstChapter(phone)
  await phone.press({ label: 'Play' })
  await phone.waitFor('the lock screen', () => audio.playing() && audio.lockScreenTitle())
})

test('the keys of headphones leave the chapter alone during a film, and work again after it', async ({
  phone,
}) => {
  // There, the film has keys of its own.
  test.skip(phone.os === 'android')
  await enterAsGuest(phone)
  await openFirstChapter(phone)
  const { audio, video } = phone.native
  await phone.press({ label: 'Play' })
  await phone.waitFor('the chapter', audio.playing)
  phone.openUrl('https://links.example.org/l/gospel-films')
  await phone.press({ label: /^Mark 1:1-15/ })
  const film = await phone.waitFor('the film', () => video.players.find(({ playing }) => playing))
  await phone.waitFor('silence', () => !audio.playing())
  audio.pressLockScreen()
  expect(audio.speaker()).toBeUndefined()

  await phone.press('video-player-back')
  await phone.waitFor('the end of the film', () => film.isReleased)
  await goBack(phone)
  await phone.press({ label: 'Play' })
  await phone.waitFor('the chapter', audio.playing)
  audio.pressLockScreen()
  expect(audio.speaker()).toBeUndefined()
})
