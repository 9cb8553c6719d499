/*
 * Runs the thunk against a test store with the permission calls mocked, and checks both the
 * resulting settings and the reminders that stay active.
 */
import { registerDialog } from '@/core/dialog'
import { permissions } from '@/platform/permissions/permissions'
import { createTestStore } from '@dev/testing/testStore'

import { initialState } from '../plansSlice'
import { managePlanReminders } from './reminderActions'

jest.useFakeTimers()

// The last two columns are the expected switch and the number of dialogs. The 'blocked' row
// answers true and still expects false, so it fails if that status ever leads to a prompt.
it.each([
  ['granted', false, true, 0],
  ['denied', true, true, 0],
  ['denied', false, false, 1],
  ['blocked', true, false, 1],
] as const)('with the permission %s and the answer %s', async (status, answer, isOn, alerts) => {
  const show = jest.fn()
  registerDialog({ show, hide: jest.fn() })
  jest.spyOn(permissions, 'checkNotifications').mockResolvedValue(status)
  jest.spyOn(permissions, 'requestNotifications').mockResolvedValue(answer)
  const { dispatch, getState } = createTestStore()

  await dispatch(managePlanReminders({ allowNotifications: true }))
  // The dialog waits behind a timer of 1000 ms. Without this step the refused rows would count no
  // calls.
  jest.advanceTimersByTime(1000)
  expect(getState().settings.allowNotifications).toBe(isOn)
  expect(show).toHaveBeenCalledTimes(alerts)
})

it('needs both switches for reminders, and keeps them meanwhile', async () => {
  jest.spyOn(permissions, 'checkNotifications').mockResolvedValue('granted')
  const reminders = { 71: '2024-03-24T08:00:00' }
  const { dispatch, getState } = createTestStore({
    preloadedState: { plans: { ...initialState, remindersCopy: reminders } },
  })

  // The steps share one store, so their order matters. The first expects no reminders because the
  // other switch is still off, and the fourth gets back what the third has set aside.
  for (const [change, isOn] of [
    [{ receivePlanReminders: true }, false],
    [{ allowNotifications: true }, true],
    [{ allowNotifications: false }, false],
    [{ allowNotifications: true }, true],
    [{ receivePlanReminders: false }, false],
  ] as const) {
    await dispatch(managePlanReminders(change))
    expect(getState().plans.reminders).toEqual(isOn ? reminders : {})
  }
  expect(getState().settings.allowNotifications).toBe(true)
})
