import { setImmediate } from 'node:timers/promises'
import { makeLink } from '@dev/journeys/support/steps'
import type { Switches } from '@dev/testing/switches'
import type { Phone } from './support/createPhone'
import { signIn } from './support/steps'
import { expect, test } from './support/test'

/** Opens a chapter of the sample Bible, plays it and locks the phone. */
async function listenTo(phone: Phone, services: Switches, bookId: string, chapter: number) {
  await signIn(phone)
  const link = await makeLink(services, 'chapter', { bibleId: 'ENGJXR', bookId, chapter })
  phone.openUrl(link.replace(services.url, 'https://links.example.org'))
  await phone.press({ label: 'Play' })
  await expectPlaying(phone, ` ${chapter}`)
  phone.lock()
}

const expectPlaying = ({ waitFor, native: { audio } }: Phone, titleEnd: string) =>
  waitFor(
    `"${titleEnd}" to play`,
    () => audio.playing() && audio.lockScreenTitle()?.endsWith(titleEnd),
  )

const expectUpcoming = ({ waitFor, native: { audio } }: Phone, count: number) =>
  waitFor(`${count} tracks in the system's queue`, () => audio.upcoming().length >= count)

test('chapters and books follow each other while the app stands still', async ({
  phone,
  services,
}) => {
  await listenTo(phone, services, 'MAT', 26)
  const { audio } = phone.native
  for (const title of ['Matthew 27', 'Matthew 28', 'Mark 1', 'Mark 2']) {
    await expectUpcoming(phone, 1)
    const [next] = audio.upcoming()
    phone.freeze()
    audio.finishTrack()
    expect(audio.speaker()).toBe(next)
    phone.thaw()
    await expectPlaying(phone, title)
    expect(audio.speaker()).toBe(next)
  }
  expect(audio.countFocusLosses()).toBe(0)
  phone.unlock()
  await phone.find({ text: 'Mark 2', within: 'chapter-detail' })
})

for (const [count, title] of [
  [2, 'John 5'],
  [3, 'John 6'],
] as const) {
  test(`the app wakes up after ${count} chapters`, async ({ phone, services }) => {
    await listenTo(phone, services, 'JHN', 3)
    const { audio } = phone.native
    await expectUpcoming(phone, 2)
    phone.freeze()
    for (let ended = 0; ended < count; ended++) audio.finishTrack()
    audio.playTo(7)
    phone.thaw()
    await expectPlaying(phone, title)
    expect(audio.position()).toBe(count === 2 ? 7 : 0)
    expect(audio.countFocusLosses()).toBe(0)
    phone.unlock()
    await phone.find({ text: title, within: 'chapter-detail' })
  })
}

test('"next" and "previous" on the lock screen move the reader', async ({ phone, services }) => {
  await listenTo(phone, services, 'JHN', 3)
  const { audio } = phone.native
  const press = async (button: 'pressNext' | 'pressPrevious', title: string) => {
    audio[button]()
    await expectPlaying(phone, title)
  }
  await press('pressNext', 'John 4')
  await press('pressNext', 'John 5')
  await press('pressPrevious', 'John 4')
  await press('pressPrevious', 'John 3')
  // The first chapter in the system's queue is John 3.
  await press('pressPrevious', 'John 2')

  await expectUpcoming(phone, 2)
  phone.freeze()
  audio.pressNext()
  audio.pressNext()
  phone.thaw()
  await expectPlaying(phone, 'John 4')

  audio.pressLockScreen()
  await phone.waitFor('the pause', () => !audio.playing())
  audio.pressNext()
  await phone.waitFor('the next title', () => audio.lockScreenTitle() === 'John 5')
  expect(audio.speaker()).toBeUndefined()
  audio.pressLockScreen()
  await expectPlaying(phone, 'John 5')
  phone.unlock()
  await phone.find({ text: 'John 5', within: 'chapter-detail' })
})

test('"previous" plays on also from a chapter that is still loading', async ({
  phone,
  services,
}) => {
  await listenTo(phone, services, 'JHN', 3)
  const { audio } = phone.native
  audio.setStalled(true)
  audio.pressPrevious()
  await expectPlaying(phone, 'John 2')
})

test('a pause in the next chapter holds, though the app hears of both late', async ({
  phone,
  services,
}) => {
  await listenTo(phone, services, 'JHN', 3)
  const { audio } = phone.native
  await expectUpcoming(phone, 1)
  phone.freeze()
  audio.finishTrack()
  audio.pressLockScreen()
  phone.thaw()
  await phone.waitFor('the next title', () => audio.lockScreenTitle() === 'John 4')
  expect(audio.speaker()).toBeUndefined()
})

test('where nothing follows, "next" returns to the chapter', async ({ phone, services }) => {
  await listenTo(phone, services, 'JHN', 3)
  const { audio } = phone.native
  audio.playTo(33)
  await phone.goOffline()
  audio.pressNext()
  await phone.waitFor('the same place', () => audio.playing() && audio.position() === 33)
  expect(audio.lockScreenTitle()).toBe('John 3')
})

test('a chapter that fails while it is paused plays as soon as it can', async ({
  phone,
  services,
}) => {
  await listenTo(phone, services, 'JHN', 3)
  // Behind the lock screen, Android may refuse to play again after the failure.
  phone.unlock()
  const { audio } = phone.native
  audio.playTo(33)
  audio.pressLockScreen()
  await phone.waitFor('the pause', () => !audio.playing())
  audio.setCanStream(false)
  await phone.goOffline()
  // It leads nowhere, and the chapter has to load anew.
  audio.pressNext()
  for (let turn = 0; turn < 50; turn++) await setImmediate()
  audio.setCanStream(true)
  await phone.goOnline()
  audio.pressLockScreen()
  await expectPlaying(phone, 'John 3')
  expect(audio.position()).toBe(33)
})

test('once the sleep timer ends, a frozen app plays no further chapter', async ({
  phone,
  services,
}) => {
  await listenTo(phone, services, 'JHN', 3)
  const { audio } = phone.native
  await expectUpcoming(phone, 2)
  phone.unlock()
  await phone.press({ label: 'Settings' })
  await phone.press({ label: 'Sleep Timer 10' })
  phone.lock()
  phone.passTime(9 * 60 + 30)
  audio.finishTrack()
  await expectPlaying(phone, 'John 4')
  await phone.waitFor('an empty queue', () => audio.upcoming().length === 0)
  phone.freeze()
  phone.passTime(60)
  audio.finishTrack()
  expect(audio.speaker()).toContain('silence')
  phone.thaw()
  await phone.waitFor('the end of the fading', () => {
    phone.passTime(1)
    audio.tick()
    return !audio.hasFocus() && !audio.playing()
  })
})

test('the sleep timer also ends what a call has interrupted', async ({ phone, services }) => {
  await listenTo(phone, services, 'JHN', 3)
  const { audio } = phone.native
  phone.unlock()
  await phone.press({ label: 'Settings' })
  await phone.press({ label: 'Sleep Timer 10' })
  phone.lock()
  audio.startCall()
  await phone.waitFor('the call', () => !audio.playing())
  phone.passTime(11 * 60)
  audio.endCall()
  await phone.waitFor('the end of the fading', () => {
    phone.passTime(1)
    audio.tick()
    return !audio.hasFocus() && !audio.playing()
  })
})

test('closing the app ends the sound and takes its notification along', async ({
  phone,
  services,
}) => {
  test.skip(phone.os !== 'android')
  await listenTo(phone, services, 'JHN', 3)
  const { audio } = phone.native
  phone.replaceWindow()
  await phone.waitFor('silence', () => !audio.playing() && !audio.lockScreenTitle())
})

for (const [what, run, expected] of [
  ['a chapter', 'failTrack', ['John 3', 33]],
  ['the next chapter', 'finishTrack', ['John 4', 0]],
] as const) {
  test(`${what} goes on after a minute without a connection`, async ({ phone, services }) => {
    await listenTo(phone, services, 'JHN', 3)
    const { audio } = phone.native
    await expectUpcoming(phone, 2)
    audio.playTo(33)
    audio.setCanStream(false)
    await phone.goOffline()
    // After a pause, the next chapter is still known.
    audio.pressLockScreen()
    await phone.waitFor('the pause', () => !audio.playing())
    audio.pressLockScreen()
    await phone.waitFor('the voice', audio.playing)
    audio[run]()
    await phone.waitFor('silence', () => !audio.playing())
    // Without a connection, it leads nowhere.
    audio.pressPrevious()

    let seconds = 0
    await phone.waitFor('the next attempt after the connection is back', () => {
      // Behind the lock screen no timer runs, only the silence that the app plays.
      phone.passTime(1)
      audio.tick()
      seconds += 1
      if (seconds === 60) audio.setCanStream(true)
      return audio.playing()
    })
    expect(seconds).toBeGreaterThan(60)
    expect([audio.lockScreenTitle(), audio.position()]).toEqual(expected)
  })
}

for (const [what, rule] of [
  ['fails', { status: 503 }],
  ['gets no response', { delay_ms: 600_000 }],
] as const) {
  test(`a chapter whose look-up ${what} follows as soon as it can`, async ({ phone, services }) => {
    await services.addRule({ path: '*/filesets/*/JHN/4', ...rule, times: 0 })
    await listenTo(phone, services, 'JHN', 3)
    const { audio } = phone.native
    audio.finishTrack()
    let seconds = 0
    await phone.waitFor('the chapter', async () => {
      phone.passTime(1)
      audio.tick()
      seconds += 1
      if (seconds === 60) await services.clearRules()
      return audio.lockScreenTitle() === 'John 4' && audio.playing()
    })
    expect(seconds).toBeGreaterThan(60)
    expect(audio.countFocusLosses()).toBe(0)
  })
}

test('after ten minutes without a connection, the sound does not come back by itself', async ({
  phone,
  services,
}) => {
  await listenTo(phone, services, 'JHN', 3)
  const { audio } = phone.native
  audio.setCanStream(false)
  audio.failTrack()
  for (let minutes = 0; minutes < 12; minutes += 0.25) {
    phone.passTime(15)
    audio.tick()
    await setImmediate()
    if (minutes === 11) audio.setCanStream(true)
    expect(audio.speaker() ?? 'silence').toContain('silence')
  }
  phone.unlock()
  await phone.press({ label: 'Play' })
  await expectPlaying(phone, 'John 3')
})
