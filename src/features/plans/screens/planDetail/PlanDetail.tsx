import { Routes } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'
import { useChooseTranslation } from '@/features/catalogue/useChooseTranslation'
import { getUserId } from '@/store/shared/selectors'
import { useAppSelector } from '@/store/shared/storeHooks'

import { PlanLoadFailure } from '../../PlanLoadFailure'
import { PlanDetailContent } from './PlanDetailContent'
import { PlanDetailHeader } from './PlanDetailHeader'
import { PlanDetailLoader } from './PlanDetailLoader'
import { usePlanSource } from './usePlanSource'

type Props = ScreenProps<'PLAN_DETAILS' | 'DISCOVER_PLAN_DETAILS' | 'TEMPORARY_PLAN'>

export function PlanDetail({ route: { params } }: Props) {
  const { plan, summary, hasFailed, isGone, retry } = usePlanSource(params)
  const userId = useAppSelector(getUserId)
  const author = summary?.user ?? ('user' in params ? params.user : undefined)
  const isSelfAuthored = userId !== undefined && author?.id === userId

  // A copy is translated anew from its source, which has the passages that the copy lacks.
  const isCopy = 'translation' in params
  const planId = isCopy ? params.translation.planId : params.planId
  const onTranslatePress = useChooseTranslation(
    ({ abbr: bibleId }) => [
      Routes.TEMPORARY_PLAN,
      { translation: { planId, bibleId }, planName: plan?.name ?? '' },
    ],
    isCopy,
  )

  // A link may give this screen another plan, which must not inherit the selected day.
  if (plan)
    return <PlanDetailContent key={plan.id} {...{ plan, isSelfAuthored, onTranslatePress }} />
  return (
    <>
      <PlanDetailHeader
        planName={summary?.name || params.planName}
        planUserName={author?.name}
        isSelfAuthored={isSelfAuthored}
      />
      {hasFailed ? (
        <PlanLoadFailure isGone={isGone} retry={retry} />
      ) : (
        <PlanDetailLoader numberDays={summary?.totalDays} />
      )}
    </>
  )
}
