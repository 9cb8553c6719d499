import { registerDialog } from '@/core/dialog'
import { permissions } from '@/platform/permissions/permissions'
import { createTestStore } from '@dev/testing/testStore'

import { initialState } from '../plansSlice'
import { managePlanReminders } from './reminderActions'

jest.useFakeTimers()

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
  jest.advanceTimersByTime(1000)
  expect(getState().settings.allowNotifications).toBe(isOn)
  expect(show).toHaveBeenCalledTimes(alerts)
})

it.each([
  ['they', { receivePlanReminders: false }],
  ['notifications', { allowNotifications: false }],
])('sets the reminders aside while %s are switched off', async (_, change) => {
  jest.spyOn(permissions, 'checkNotifications').mockResolvedValue('granted')
  const reminders = { 71: '2024-03-24T08:00:00' }
  const { dispatch, getState } = createTestStore({
    preloadedState: { plans: { ...initialState, reminders } },
  })

  await dispatch(managePlanReminders(change))
  expect(getState().plans.reminders).toEqual({})
  await dispatch(managePlanReminders({ receivePlanReminders: true }))
  expect(getState().plans.reminders).toEqual(reminders)
  expect(getState().settings).toMatchObject({
    allowNotifications: true,
    receivePlanReminders: true,
  })
})
