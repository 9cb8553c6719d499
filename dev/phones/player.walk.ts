import { setImmediate } from 'node:timers/promises'
import type { Phone } from './support/createPhone'
import { goBack, openFirstChapter, openTab, signIn, signOut } from './support/steps'
import { expect, test } from './support/test'

/** Plays the first chapter until its stream stops arriving. */
async function playUntilStalled(phone: Phone) {
  await signIn(phone)
  await openFirstChapter(phone)
  await phone.press({ label: 'Play' })
  await phone.waitFor('the voice', () => phone.native.audio.playing())
  phone.native.audio.setStalled(true)
}

test('chapters follow each other while the screen is locked', async ({ phone, services }) => {
  await signIn(phone)
  await openFirstChapter(phone)
  const { audio } = phone.native
  const expectChapter = (chapter: number) =>
    phone.waitFor(
      `chapter ${chapter} to play`,
      () => audio.playing() && audio.lockScreenTitle()?.endsWith(` ${chapter}`),
    )

  await phone.press({ label: 'Play' })
  await expectChapter(1)

  phone.lock()
  audio.unplugHeadphones()
  await phone.waitFor('the pause', () => !audio.playing() && !audio.hasFocus())
  audio.pressLockScreen()
  await phone.waitFor('the audio focus', () => audio.playing() && audio.hasFocus())
  for (const chapter of [2, 3, 4]) {
    audio.finishTrack()
    await expectChapter(chapter)
  }

  await phone.waitFor('the text', async () => (await services.requests('/MAT/4.html')).length)
  phone.unlock()
  await phone.find({ text: / 4$/, within: 'chapter-detail' })
})

test('behind a locked screen nothing renders as the voice goes on, and the position is saved', async ({
  phone,
}) => {
  await signIn(phone)
  await openFirstChapter(phone)
  await phone.press({ label: 'Play' })
  await phone.find({ label: 'Pause' })

  phone.lock()
  for (let second = 1; second <= 62; second++) {
    phone.native.audio.playTo(second)
    await setImmediate()
  }
  expect(phone.countKeptCommits()).toBeLessThan(10)
  phone.unlock()
  await phone.find({ id: 'elapsed-time', text: '1:02' })

  phone.lock()
  phone.native.audio.playTo(82)
  await setImmediate()
  phone.quit()
  await phone.find({ id: 'elapsed-time', text: '1:22' })
})

test("no other app is heard from 'play' to 'pause', and a call interrupts", async ({ phone }) => {
  await signIn(phone)
  await openFirstChapter(phone)
  const { audio } = phone.native
  const expectSound = () => phone.waitFor('the voice', () => audio.playing() && audio.hasFocus())
  const expectSilence = () => phone.waitFor('silence', () => !audio.playing())
  await phone.press({ label: 'Play' })
  await expectSound()

  const seekBar = await phone.find('seek-bar')
  await phone.send(seekBar, 'topAccessibilityAction', { actionName: 'increment' })
  await expectSound()
  audio.setStalled(true)
  await expectSilence()
  audio.setStalled(false)
  await expectSound()
  audio.finishTrack()
  await expectSound()

  audio.startCall()
  await expectSilence()
  // Refused, but still wanted after the call.
  await phone.press({ label: 'Play' })
  audio.endCall()
  await expectSound()
  expect(audio.countFocusLosses()).toBe(0)

  await phone.press({ label: 'Pause' })
  await phone.waitFor('the end of the focus', () => !audio.hasFocus())
  await phone.press({ label: 'Play' })
  await expectSound()
  audio.startCall()
  await expectSilence()
  audio.unplugHeadphones()
  audio.endCall()
  await phone.waitFor('no more sound after the call', () => !audio.hasFocus())
})

for (const [what, stop] of [
  ['headphones taken off', 'unplugHeadphones'],
  ['a pause on the lock screen or in a car', 'pressLockScreen'],
] as const) {
  test(`${what} while the sound stalls: nothing is heard later`, async ({ phone }) => {
    await playUntilStalled(phone)
    const { audio } = phone.native
    await phone.waitFor('silence', () => !audio.playing())
    audio[stop]()
    await phone.find({ label: 'Play' })
    audio.failTrack()
    await setImmediate()
    expect(audio.speaker()).toBeUndefined()
  })
}

test('"play" on the lock screen counts while a chapter loads, and so do headphones', async ({
  phone,
}) => {
  // There, the app learns of it only once the chapter has loaded or failed.
  test.skip(phone.os === 'android')
  await playUntilStalled(phone)
  await phone.press({ label: 'Pause' })
  const { audio } = phone.native
  audio.pressLockScreen()
  await phone.find({ label: 'Pause' })
  audio.unplugHeadphones()
  await phone.find({ label: 'Play' })
  audio.setStalled(false)
  expect(audio.speaker()).toBeUndefined()
})

test('"pause" right after "play" on the lock screen is obeyed by a busy app', async ({ phone }) => {
  await signIn(phone)
  await openFirstChapter(phone)
  await phone.press({ label: 'Play' })
  const { audio } = phone.native
  await phone.waitFor('the voice', () => audio.playing())
  audio.pressLockScreen()
  await phone.find({ label: 'Play' })

  phone.freeze()
  audio.pressLockScreen()
  await setImmediate()
  phone.thaw()
  audio.pressLockScreen()
  await setImmediate()
  expect(audio.speaker()).toBeUndefined()
})

test('"play" works after "stop" in a car', async ({ phone }) => {
  // iPhones have no such command.
  test.skip(phone.os === 'ios')
  await signIn(phone)
  await openFirstChapter(phone)
  const { audio } = phone.native
  await phone.press({ label: 'Play' })
  await phone.waitFor('the chapter', audio.playing)
  audio.pressStop()
  await phone.press({ label: 'Play' })
  await phone.waitFor('the chapter', audio.playing)
})

test('a track that has loaded during a call is heard after it', async ({ phone }) => {
  // There, the system itself silences the app.
  test.skip(phone.os === 'ios')
  await playUntilStalled(phone)
  const { audio } = phone.native
  await phone.waitFor('silence', () => !audio.playing())
  audio.startCall()
  audio.setStalled(false)
  await phone.find({ label: 'Play' })
  expect(audio.speaker()).toBeUndefined()
  audio.endCall()
  await phone.waitFor('the voice', () => audio.playing() && audio.hasFocus())
})

test('a speed that is chosen while the sound stalls holds as soon as it goes on', async ({
  phone,
}) => {
  await playUntilStalled(phone)
  const { audio } = phone.native
  await phone.press({ label: 'Settings' })
  await phone.press({ label: 'Speed +' })
  await phone.find({ id: 'audio-speed', text: '1.1x' })
  audio.setStalled(false)
  await phone.waitFor('the voice', () => audio.playing())
  expect(audio.speed()).toBe(1.1)
})

test('a chapter has the lock screen again after the landing film', async ({ phone }) => {
  const { audio } = phone.native
  async function playChapter() {
    await signIn(phone)
    await openFirstChapter(phone)
    await phone.press({ label: 'Play' })
    await phone.waitFor('the lock screen', () => audio.playing() && audio.lockScreenTitle())
  }

  await playChapter()
  await phone.press({ label: 'Collapse' })
  for (const picker of ['verse-list', 'chapterList']) {
    await phone.find(picker)
    await goBack(phone)
  }
  await signOut(phone)
  await phone.waitFor('the film', () => phone.native.video.players.at(-1)?.playing)
  await playChapter()
})

test('behind a locked screen, a stream that fails gives way to a download', async ({
  phone,
  services,
}) => {
  await services.setShortAudio(true)
  await signIn(phone)
  await openTab(phone, 'bible')
  await phone.press({ label: 'Download Matthew' })
  // Without music, while the reader prefers the recording with it.
  await phone.press('dialog-confirm')
  await phone.waitFor('the recording', () =>
    [...phone.native.files.keys()].some((uri) => uri.endsWith('MAT/1/audio.mp3')),
  )
  await phone.press('collapsed-play-button')
  const { audio } = phone.native
  const isDownload = () => audio.playing()?.endsWith('audio.mp3')
  await phone.waitFor('the stream', () => isDownload() === false)

  phone.lock()
  audio.failTrack()
  // iOS does not tell, so it takes a timer, and the walk has none behind the lock screen.
  if (phone.os === 'ios') phone.unlock()
  await phone.waitFor('the download', isDownload)
})
