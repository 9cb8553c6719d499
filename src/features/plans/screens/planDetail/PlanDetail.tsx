import { Routes } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'
import { useUnregisteredUserCallback } from '@/store/shared/hooks/useUnregisteredUserCallback'
import { getUserId } from '@/store/shared/selectors'
import { useAppSelector } from '@/store/shared/storeHooks'

import { PlanLoadFailure } from '../../PlanLoadFailure'
import { PlanDetailHeader } from './PlanDetailHeader'
import { PlanDetailLoader } from './PlanDetailLoader'
import { PlanDetailScreen } from './PlanDetailScreen'
import { usePlanSource } from './usePlanSource'

type Props = ScreenProps<'PLAN_DETAILS' | 'DISCOVER_PLAN_DETAILS' | 'TEMPORARY_PLAN'>

export function PlanDetail({ navigation, route: { params } }: Props) {
  const { plan, summary, hasFailed, isGone, retry } = usePlanSource(params)
  const userId = useAppSelector(getUserId)
  const author = summary?.user ?? ('user' in params ? params.user : undefined)
  const isSelfAuthored = userId !== undefined && author?.id === userId

  const onTranslatePress = useUnregisteredUserCallback(() => {
    if (!plan) return
    navigation.navigate(Routes.TRANSLATE_LANGUAGE_INDEX, {
      onSelectLanguage: (language) =>
        navigation.navigate(Routes.TRANSLATE_LANGUAGE_DETAIL, {
          language,
          hideShare: true,
          onBibleSelectedToTranslate: ({ abbr: bibleId }) =>
            navigation.navigate(Routes.TEMPORARY_PLAN, {
              translation: { planId: plan.id, bibleId },
              planName: plan.name,
            }),
        }),
    })
  })

  // A link may give this screen another plan, which must not inherit the selected day.
  if (plan)
    return <PlanDetailScreen key={plan.id} {...{ plan, isSelfAuthored, onTranslatePress }} />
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
