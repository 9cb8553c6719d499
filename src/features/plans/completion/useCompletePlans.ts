import { useEffect } from 'react'

import { useAppStore } from '@/store/shared/storeHooks'

import { showCompletedDay } from './showCompletedDay'
import { watchPlanAudio } from './watchPlanAudio'

/** Completes what the user hears of a plan, and congratulates them after each day. */
export function useCompletePlans() {
  const store = useAppStore()
  useEffect(() => watchPlanAudio(store, showCompletedDay), [store])
}
