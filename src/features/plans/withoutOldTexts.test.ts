import type { PlanDay } from '@/core/records/plan'

import { initialPlanState } from './planRecords'
import { initialState } from './plansSlice'
import { withoutOldTexts } from './withoutOldTexts'

const day = (playlistId: string, completed: boolean, verseText: string[] | null = ['In the…']) =>
  ({ id: playlistId, playlistId, completed, playlist: { items: [{ verseText }] } }) as PlanDay

test('only the last completed days, the playing one and open ones are saved with texts', () => {
  const days = ['1', '2', '3', '4', '5'].map((id) => day(id, true))
  days.push(day('6', false))
  days.unshift(day('0', true, null))
  const plans = [{ ...initialPlanState('58'), days }]
  const state = { ...initialState, USER: { ...initialState.USER, plans } }

  const saved = withoutOldTexts({ ...state, currentPlanPlaylistId: '2' })
  const texts = saved.USER.plans[0]?.days.map(({ playlist }) => playlist.items[0]?.verseText)
  const text = ['In the…']
  expect(texts).toEqual([null, undefined, text, undefined, text, text, text])
  // Only new objects are serialised again.
  expect(withoutOldTexts(saved)).toBe(saved)
})
