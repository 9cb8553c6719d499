import { reportFailure } from '@/components/failures/reportFailure'
import { show } from '@/core/dialog'
import type { Plan } from '@/core/records/plan'
import type { AppThunk } from '@/core/thunkUtils'
import { translateText } from '@/i18n/translate'

import { stopPlan } from './planStartActions'
import { countCompletedItems } from './planProgress'
import { getUserPlan } from './planSelectors'

/** The stored days may be missing (lists leave them out) or behind those of another device. */
function countCompletedDays({ days, percentageCompleted }: Plan, total: number) {
  const stored = days.filter(({ completed }) => completed).length
  return Math.max(stored, Math.ceil((percentageCompleted * total) / 100))
}

/** Stops the plan. That deletes its progress for good, so if there is any, this asks first. */
export const askToStopPlan =
  (planId: string, label: 'stopPlan' | 'reset' = 'stopPlan'): AppThunk =>
  (dispatch, getState) => {
    const stop = () => void reportFailure(dispatch(stopPlan(planId)))
    const plan = getUserPlan(getState(), planId)
    if (!plan) return stop()
    const total = plan.days.length || plan.totalDays
    const days = countCompletedDays(plan, total)
    if (days === 0 && countCompletedItems(plan.days) === 0) return stop()

    const completed = days > 0 ? [translateText('youHaveCompletedDaysOf', { days, total })] : []
    show({
      title: plan.name,
      supportingText: [...completed, translateText('thisActionCannotBeUndone')].join('\n'),
      confirmText: translateText(label),
      cancelText: translateText('cancel'),
      onConfirm: stop,
    })
  }
