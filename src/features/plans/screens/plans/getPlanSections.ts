import { getMappedPlans } from '@/components/rows/planRows'
import { ListItemTypes } from '@/core/appTypes'
import type { Plan } from '@/core/records/plan'
import { translateText } from '@/i18n/translate'

import { isOwnOrStarted } from '../../planSelectors'

const sections = [
  ['inProgress', ListItemTypes.PLAN_IN_PROGRESS],
  ['notStarted', ListItemTypes.PLAN],
  ['completed', ListItemTypes.CHECK],
] as const

/** The user's own plans and the others' that they have started; in add mode, only their own. */
export function getPlanSections(plans: Plan[], userId: number | undefined, isAddMode: boolean) {
  if (userId === undefined) return []
  const listed = plans.filter((plan) =>
    isAddMode ? plan.user?.id === userId : isOwnOrStarted(plan, userId),
  )
  const order = { sortValue: ({ id }: Plan) => Number(id), reverse: true }
  if (isAddMode) return [{ data: getMappedPlans(listed, { ...order, type: ListItemTypes.PLAN }) }]

  const rows = getMappedPlans(listed, order)
  return sections.map(([title, type]) => ({
    title: translateText(title),
    data: rows.filter((row) => row.type === type),
  }))
}
