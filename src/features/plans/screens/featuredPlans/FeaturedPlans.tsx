/*
 * Lists the featured plans. `useGetPlans` supplies them along with the rest of its result, which
 * goes to the list as its `source`, and a pressed row opens its plan on the discover tab with the
 * name and author that the row already has.
 */
import { useMemo } from 'react'

import { FeaturedList } from '@/components/list/FeaturedList'
import { getMappedPlans } from '@/components/rows/planRows'
import { ListItemTypes } from '@/core/appTypes'
import { openTab } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import { translateText } from '@/i18n/translate'

import { useGetPlans } from '../../planHooks'

export function FeaturedPlans() {
  const { plans, ...source } = useGetPlans('FEATURED')
  // Keeps the same array until the plans change, so that other renders do not hand the list new
  // rows.
  const rows = useMemo(() => getMappedPlans(plans, { type: ListItemTypes.PLAN }), [plans])
  return (
    <FeaturedList
      title={translateText('featuredPlans')}
      rows={rows}
      source={source}
      onItemPressed={({ id: planId, name: planName, user }) =>
        openTab(Routes.TABS_DISCOVER, Routes.DISCOVER_PLAN_DETAILS, { planId, planName, user })
      }
      testID="featured-plans-list"
    />
  )
}
