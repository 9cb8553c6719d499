/*
 * Decides what the plan screen shows on each of its three routes: the loaded plan, a placeholder
 * while it loads, or a failure. Until the plan arrives, the header is filled from a list's summary
 * or from the route's params, so the name and author can appear before the rest.
 */
import { useDeferredValue } from 'react'

import type { ScreenProps } from '@/core/screenProps'
import { getUserId } from '@/store/shared/selectors'
import { useAppSelector } from '@/store/shared/storeHooks'

import { PlanLoadFailure } from '../../PlanLoadFailure'
import { InactiveButtons } from './InactiveButtons'
import { PlanDetailContent } from './PlanDetailContent'
import { PlanDetailHeader } from './PlanDetailHeader'
import { PlanDetailLoader } from './PlanDetailLoader'
import { usePlanSource } from './usePlanSource'

type Props = ScreenProps<'PLAN_DETAILS' | 'DISCOVER_PLAN_DETAILS' | 'TEMPORARY_PLAN'>

export function PlanDetail({ route: { params } }: Props) {
  const { plan: latest, summary, hasFailed, isGone } = usePlanSource(params)
  // Deferred, so that React renders a long plan in steps after the screen has opened.
  const plan = useDeferredValue<typeof latest | null>(latest, null)
  const userId = useAppSelector(getUserId)
  // Not all three routes have a `user` param, so `in` has to narrow the type before it is read.
  const author = summary?.user ?? ('user' in params ? params.user : undefined)
  const isCopy = 'translation' in params
  // A guest has no id, and neither does an unknown author. Without the check for undefined the two
  // would be equal, and the plan would be shown as the guest's own.
  const isSelfAuthored = isCopy || (userId !== undefined && author?.id === userId)

  // The key resets the selected day when a link opens another plan on this screen.
  if (plan) {
    const sourceId = isCopy ? params.translation.planId : undefined
    return <PlanDetailContent key={plan.id} {...{ plan, isSelfAuthored, sourceId }} />
  }
  // The name uses `||`, so an empty one in the summary also gives way to the param. After a
  // failure the inactive buttons disappear too, as no plan is about to replace them.
  return (
    <>
      <PlanDetailHeader
        planName={summary?.name || params.planName}
        planUserName={author?.name}
        isSelfAuthored={isSelfAuthored}
      >
        {!hasFailed && <InactiveButtons summary={summary} isCopy={isCopy} />}
      </PlanDetailHeader>
      {hasFailed ? (
        <PlanLoadFailure isGone={isGone} />
      ) : (
        <PlanDetailLoader numberDays={summary?.totalDays} />
      )}
    </>
  )
}
