import { createSelector } from '@reduxjs/toolkit'

import type { DecisionRecord } from '@/core/records/decision'
import { parseStoredDate, translateDate } from '@/i18n/dates'
import type { RootState } from '@/store/rootState'
import { getUser } from '@/store/shared/selectors'

/** A guest's decision is kept in the settings, and a signed-in user's in the profile. */
export const getDecision = createSelector(
  getUser,
  ({ settings }: RootState) => settings.name,
  ({ settings }: RootState) => settings.date,
  ({ isUnregistered, profile }, name, date): DecisionRecord =>
    isUnregistered
      ? { name, date }
      : { name: profile?.decisionName ?? '', date: profile?.decisionDate ?? '' },
)

/** In the interface language's pattern; a date that cannot be parsed is shown as it is stored. */
export function formatDecisionDate(storedDate: string) {
  const day = parseStoredDate(storedDate)
  return day ? translateDate(day) : storedDate
}
