import { useNavigation } from '@react-navigation/native'
import { useLayoutEffect, useMemo } from 'react'

import { List } from '@/components/list/List'
import { useSafeListEnd } from '@/components/list/useSafeListEnd'
import { LoadFailure } from '@/components/LoadFailure'
import { getMappedPlans } from '@/components/rows/planRows'
import { ListItemLoader } from '@/components/skeleton/ListItemLoader'
import { ListItemTypes } from '@/core/appTypes'
import { openTab } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import type { ScreenNavigation } from '@/core/screenProps'
import { translateText } from '@/i18n/translate'
import { vs } from '@/theme/scale'

import { useGetPlans } from '../../planHooks'

export function FeaturedPlans() {
  const navigation = useNavigation<ScreenNavigation>()
  const listEnd = useSafeListEnd()
  const { plans, isLoading, hasFailed, retry, paging } = useGetPlans('FEATURED')
  const data = useMemo(
    () => [{ data: getMappedPlans(plans, { type: ListItemTypes.PLAN }) }],
    [plans],
  )

  const title = translateText('featuredPlans')
  useLayoutEffect(() => navigation.setOptions({ title }), [navigation, title])

  if (isLoading) return <ListItemLoader />
  if (hasFailed) return <LoadFailure onRetry={retry} />
  return (
    <List
      {...paging}
      data={data}
      hasSections={false}
      onItemPressed={({ id: planId, name: planName, user }) =>
        openTab(Routes.TABS_DISCOVER, Routes.DISCOVER_PLAN_DETAILS, { planId, planName, user })
      }
      contentContainerStyle={{ ...listEnd, paddingTop: vs(24) }}
      testID="featured-plans-list"
    />
  )
}
