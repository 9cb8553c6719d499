/*
 * Checks which route stays stored after repeated, unreadable and overlapping updates.
 */
import { storage } from '@/platform/storage/storage'

import { getLastRoute, updateLastRoute } from './lastRoute'

// The broken record reads as none, so John 3 is stored; John 4 has the same route name and is
// skipped.
it('keeps the parameters of the first of several visits in a row', async () => {
  await storage.setItem('lastRoute', '{broken')
  await updateLastRoute({ current: 'CHAPTER_DETAIL', params: { title: 'John 3' } })
  await updateLastRoute({ current: 'CHAPTER_DETAIL', params: { title: 'John 4' } })
  expect(await getLastRoute()).toEqual({ current: 'CHAPTER_DETAIL', params: { title: 'John 3' } })
})

// Both updates start together; unqueued, the second could still read DISCOVER and skip its write.
it('ends on the latest route after a quick step forth and back', async () => {
  await updateLastRoute({ current: 'DISCOVER', params: {} })
  await Promise.all(
    ['PLAN_DETAILS', 'DISCOVER'].map((current) => updateLastRoute({ current, params: {} })),
  )
  expect((await getLastRoute())?.current).toBe('DISCOVER')
})
