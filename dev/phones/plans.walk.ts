import { askService } from '@dev/journeys/support/planSteps'
import { makeLink } from '@dev/journeys/support/steps'
import { readTree } from '@dev/journeys/support/storedState'
import type { Phone } from './support/createPhone'
import { chooseDate, goBack, openFirstChapter, openTab, signIn } from './support/steps'
import { expect, test } from './support/test'

async function openPlan(phone: Phone, name: string) {
  await signIn(phone)
  await openTab(phone, 'library')
  await phone.press('library-plans')
  await phone.press({ text: name })
  await phone.find('plan-day-strip')
}

test('a day completes while the screen is locked, and its plan has a reminder', async ({
  phone,
  services,
}) => {
  await openPlan(phone, 'Love in two days')
  const { audio, notifications } = phone.native
  await phone.press('plan-detail-start-button')
  await chooseDate(phone, new Date())
  await phone.waitFor('the first passage', audio.playing)
  await (phone.os === 'android' ? phone.pressBack() : phone.press('reader-leave'))
  await phone.waitFor('silence', () => !audio.playing())
  await phone.press('plan-detail-start-button')
  await phone.waitFor('the rest of it', audio.playing)
  await phone.waitFor('the reminder', () => notifications.scheduled().length > 0)
  expect(notifications.scheduled()).toMatchObject([
    { content: { body: 'Love in two days' }, trigger: { hour: 10, minute: 0 } },
  ])

  phone.lock()
  audio.setDuration(6)
  audio.finishTrack()
  await phone.waitFor(
    'the completions',
    async () => (await services.requests('/complete')).length === 2,
  )
  phone.unlock()
  await phone.expectText('Day 1 Complete!')
  await phone.press('ok-button')
  await phone.expectText('DAY 2 of 2')

  await phone.press('planReminder')
  await chooseDate(phone, new Date(2030, 0, 1, 23, 59))
  await phone.expectText('11:59')
  // Today's part has been heard, so no trigger may fire today.
  const weekday = ((new Date().getDay() + 1) % 7) + 1
  const reminder = await phone.waitFor('the reminder', () =>
    notifications.scheduled().find(({ trigger }) => JSON.stringify(trigger).includes('59')),
  )
  expect(reminder.trigger).toMatchObject({ weekday, hour: 23, minute: 59 })
  await goBack(phone)
  await phone.expectGone('plan-detail')
  notifications.tap(reminder)
  await phone.find('plan-detail')
  await goBack(phone)
  await phone.expectGone('plan-detail')

  phone.lock()
  await phone.waitFor('the saved reminder', () => phone.native.storage.values.has('persist:root'))
  notifications.tapAtNextLaunch(reminder)
  phone.quit()
  await phone.press('plan-menu')
  await phone.press({ text: 'Stop Plan' })
  await phone.expectText('You have completed 1 of 2 days')
  await phone.press('dialog-confirm')
  await phone.waitFor('no reminder', () => notifications.scheduled().length === 0)
})

test('a day also completes with a recording that is shorter than it says', async ({
  phone,
  services,
}) => {
  await openPlan(phone, 'Love in two days')
  const { audio } = phone.native
  await phone.press('plan-detail-start-button')
  await chooseDate(phone, new Date())
  await phone.waitFor('the passage', audio.playing)
  phone.lock()
  await phone.waitFor('the completions', async () => {
    // An iPhone plays on from there, in case that a lost connection has cut the recording off.
    if (audio.playing()) audio.finishTrack(3)
    return (await services.requests('/complete')).length === 2
  })
})

test('a passage without a recording is skipped behind the lock screen', async ({
  phone,
  services,
}) => {
  await askService(services, 'POST plans/58/start', { start_date: '2030-01-01' })
  await askService(services, 'POST plans/day/581/complete', {})
  await openPlan(phone, 'Love in two days')
  await phone.press('plan-detail-start-button')
  const { audio } = phone.native
  await phone.waitFor('the first passage', audio.playing)
  phone.lock()
  await services.addRule({ path: '*/item-hls', status: 404 })
  audio.failTrack()
  const isSecond = () => audio.playing() && audio.lockScreenTitle() === 'John 15:12-13'
  await phone.waitFor('the second one', isSecond)
  audio.finishTrack()
  await phone.waitFor(
    'the completed day',
    async () => (await services.requests('/day/582/complete')).length,
  )
})

test('a plan completes while the app stands still', async ({ phone, services }) => {
  await openPlan(phone, 'Love in two days')
  const { audio } = phone.native

  async function hear(passages: number, requests: number) {
    await phone.waitFor('the passages', () => audio.upcoming().length === passages - 1)
    phone.lock()
    phone.freeze()
    for (let heard = 0; heard < passages; heard++) audio.finishTrack()
    phone.thaw()
    await phone.waitFor(
      'the completions',
      async () => (await services.requests('/complete')).length === requests,
    )
    phone.unlock()
  }

  await phone.press('plan-detail-start-button')
  await chooseDate(phone, new Date())
  await phone.waitFor('the first day', audio.playing)
  await hear(1, 2)
  await phone.press('ok-button')
  await phone.expectText('DAY 2 of 2')
  await phone.press('plan-detail-start-button')
  await phone.waitFor('the second day', audio.playing)
  await hear(2, 5)
  await phone.expectText('Plan Complete!')
})

test('a passage goes on after the system has ended the app, even if a link starts it', async ({
  phone,
  services,
}) => {
  await openPlan(phone, 'Love in two days')
  await phone.press('plan-detail-start-button')
  await chooseDate(phone, new Date())
  await phone.waitFor('the passage', phone.native.audio.playing)
  phone.native.audio.playTo(50)
  await phone.expectText('0:50')
  const { values } = phone.native.storage
  const readStoredUnder = async (prefix: string) =>
    Object.fromEntries([...values].filter(([key]) => key.startsWith(prefix)))
  phone.lock()
  await phone.waitFor('the saved position', async () => {
    const { plans } = await readTree({ readStoredUnder }, 'persist:root')
    return JSON.stringify(plans ?? {}).includes('"elapsedTime":50')
  })
  phone.quit()

  const chapter = { bibleId: 'ENGJXR', bookId: 'JHN', chapter: 3 }
  for (const [type, params, shown] of [
    ['chapter', chapter, 'chapter-detail'],
    ['plan', { planId: 58 }, 'plan-day-strip'],
  ] as const) {
    const link = await makeLink(services, type, params)
    phone.openUrl(link.replace(services.url, 'https://links.example.org'))
    await phone.find(shown)
  }
  await phone.press('plan-detail-start-button')
  const { audio } = phone.native
  await phone.waitFor('the rest of it', () => audio.playing() && audio.position() === 50)
})

test('a plan is edited and put into another Bible', async ({ phone, services }) => {
  await openPlan(phone, 'Four days')
  await phone.press('plan-menu')
  await phone.press({ text: 'Edit' })
  await phone.press({ text: 'Day 1', within: 'edit-plan-list' })
  await phone.type('plan-day-link', 'example.org')
  await goBack(phone)
  await phone.expectGone('plan-day-link')
  await phone.press('edit-plan-save')
  await phone.find('account-bonus-content')
  await phone.expectGone('edit-plan-list')

  await phone.press('plan-detail-translate-button')
  await phone.press({ text: /^King James/ })
  await phone.find('plan-detail-save-button')
  const { days } = await askService(services, 'GET plans/59')
  expect(days[0]?.playlist.external_content).toBe('https://example.org')
})

test('a chapter goes into a first plan of one day', async ({ phone, services }) => {
  await signIn(phone, 'cleo')
  await openFirstChapter(phone)
  await phone.press({ label: 'More...' })
  await phone.press({ label: 'Add to Playlist or Plan' })
  await phone.press('add-to-plan')
  await phone.type('plan-name', 'First')
  await phone.type('plan-days', '1')
  await phone.press('edit-plan-save')
  await phone.find({ id: 'plan-start-date', label: /blank/ })
  await phone.press('plan-start-date')
  await chooseDate(phone, new Date())
  await phone.press('edit-plan-save')
  await phone.waitFor('the addition', async () => (await services.requests('/item')).length === 1)
  await phone.press({ label: 'Collapse' })
})

test("somebody else's plan opens from the list", async ({ phone }) => {
  await openPlan(phone, "Ben's plan")
  await phone.expectText('Plan by Ben Ode')
})
