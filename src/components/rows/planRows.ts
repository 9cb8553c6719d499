import type { ReactNode } from 'react'

import { ListItemTypes } from '@/core/appTypes'
import type { Plan, WirePlan } from '@/core/records/plan'
import { countDays } from '@/i18n/countTexts'
import { translateText } from '@/i18n/translate'

import { isListed, mapForListItems, type Arrangement } from './mapForListItems'

/** A stored plan, or the partial one in a search result. */
type ListedPlan = Pick<WirePlan, 'name' | 'totalDays' | 'percentageCompleted' | 'draft'> &
  Partial<Pick<Plan, 'playedTracks' | 'state'>> & { id: string | number; days?: unknown[] }

type PlanRowType = (typeof ListItemTypes)['PLAN' | 'PLAN_IN_PROGRESS' | 'CHECK']

export type PlanRow = ReturnType<typeof getMappedPlans<Plan>>[number]

function getProgressType({ percentageCompleted = 0, playedTracks }: ListedPlan): PlanRowType {
  if (percentageCompleted >= 100) return ListItemTypes.CHECK
  const isUnderWay = percentageCompleted > 0 || playedTracks?.length
  return isUnderWay ? ListItemTypes.PLAN_IN_PROGRESS : ListItemTypes.PLAN
}

/** With `type`, every plan looks alike, however far it has come. */
export function getMappedPlans<Item extends ListedPlan>(
  plans: readonly Item[],
  { type, ...arrangement }: Arrangement<Item> & { type?: PlanRowType } = {},
) {
  return mapForListItems({
    ...arrangement,
    items: plans.filter(isListed),
    toRow(plan) {
      return {
        ...plan,
        type: type ?? getProgressType(plan),
        title: plan.name,
        description: countDays(plan.days?.length || plan.totalDays),
        isStopping: plan.state?.stopping,
      }
    },
  })
}

/** Days are numbered by their place in the list. */
export function getMappedPlanDays<Day extends { id: string }>(
  days: readonly Day[],
  actionItem?: ReactNode,
) {
  return days.map((day, index) => ({
    actionItem,
    ...day,
    type: ListItemTypes.PLAN_DAY,
    title: translateText('dayNumber', { number: index + 1 }),
  }))
}
