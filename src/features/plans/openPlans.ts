const openIds: string[] = []

/** The plans that a mounted screen shows, which a list's first page must not drop. */
export const getOpenPlanIds = () => [...openIds]

/** Marks the plan as open until the returned function is called. */
export function holdPlanOpen(planId: string) {
  openIds.push(planId)
  return () => void openIds.splice(openIds.indexOf(planId), 1)
}
