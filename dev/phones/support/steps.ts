import { setImmediate } from 'node:timers/promises'
import { users, type Tab } from '@dev/journeys/support/steps'
import type { Phone } from './createPhone'

export async function enterAsGuest(phone: Phone) {
  await phone.press('createAccountLaterButton')
  await phone.find('tab-discover')
}

export async function signIn(phone: Phone, user: keyof typeof users = 'ann') {
  await phone.press('loginButton')
  await phone.type('email', users[user].email)
  await phone.type('password', users[user].password)
  await phone.press('login-signup')
  await phone.find('tab-discover')
}

export async function signOut(phone: Phone) {
  await openTab(phone, 'account')
  await phone.press('account-log-out')
  await phone.find('loginButton')
}

export const openTab = (phone: Phone, tab: Tab) => phone.press(`tab-${tab}`)

/** The header's back or close button. */
export const goBack = (phone: Phone) => phone.press({ id: /^nav-button-(back|close)/, index: -1 })

/** From any tab's first screen through the pickers to the first chapter of the first book. */
export async function openFirstChapter(phone: Phone) {
  await openTab(phone, 'bible')
  await phone.press(/^book-[A-Z0-9]{3}$/)
  await phone.press({ text: '1', within: 'chapterList' })
  await phone.press({ text: '1', within: 'verse-list' })
  await phone.find('verse')
}

/** Confirms the date or time picker that is opening. */
export async function chooseDate(phone: Phone, date: Date) {
  if (phone.os === 'android') {
    await phone.waitFor('the date dialog', phone.native.datePicker.isOpen)
    phone.native.datePicker.choose(date)
    // The dialog reports through a promise, which has to reach the app before the next touch.
    return setImmediate()
  }
  const picker = await phone.find({ type: 'RNDateTimePicker' })
  await phone.send(picker, 'topChange', { timestamp: date.getTime(), utcOffset: 0 })
  await phone.press('dt-save-button')
}
