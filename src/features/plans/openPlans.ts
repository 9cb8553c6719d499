import { createOpenIds } from '@/core/utils/createOpenIds'

/** The plans that a mounted screen shows, which a list's first page must not drop. */
export const { get: getOpenPlanIds, hold: holdPlanOpen } = createOpenIds()
