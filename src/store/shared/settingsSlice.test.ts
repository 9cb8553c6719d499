/*
 * Passes launches on five dates, one of them repeated, through the reducer: each launch counts,
 * but a repeated day is stored once and the oldest day drops out.
 */
import { incrementEngagement } from './settingsActions'
import { initialState, settingsReducer } from './settingsSlice'

it('counts every launch and remembers the last three distinct days', () => {
  jest.useFakeTimers()
  const launched = [30, 31, 32, 32, 33].reduce(
    (settings, day) => {
      jest.setSystemTime(new Date(2025, 0, day, 23))
      return settingsReducer(settings, incrementEngagement())
    },
    { ...initialState, engagement: { ...initialState.engagement, daysLaunched: [30] } },
  )
  expect(launched.engagement).toMatchObject({ launchedCounter: 5, daysLaunched: [31, 32, 33] })
})
