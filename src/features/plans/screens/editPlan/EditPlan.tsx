/*
 * Serves both for creating and for editing a plan, with the same fields and save button.
 * `useEditPlan` holds the form and the saving, and what surrounds the fields depends on whether
 * the plan is new, at hand, still loading or failed.
 */
import { ScrollView } from 'react-native'

import { useSaveButton } from '@/components/header/useSaveButton'
import { useScreenTitle } from '@/components/header/useScreenTitle'
import { LoadingIndicator } from '@/components/loading/LoadingIndicator'
import type { ScreenProps } from '@/core/screenProps'
import { translateText } from '@/i18n/translate'

import { useGetPlan } from '../../planHooks'
import { PlanLoadFailure } from '../../PlanLoadFailure'
import { PlanDaysList } from './PlanDaysList'
import { PlanFields } from './PlanFields'
import { useEditPlan } from './useEditPlan'

export function EditPlan({ route }: ScreenProps<'PLAN_EDIT' | 'PLAN_EDIT_MODAL'>) {
  const { params } = route
  const { isNew } = params
  // A new plan has no id yet, so neither the lookup nor the save button gets one.
  const planId = isNew ? undefined : params.planId
  const { plan, hasFailed, isGone } = useGetPlan(planId)
  const { isSaving, onSavePress, ...form } = useEditPlan(plan, params)

  useScreenTitle(translateText(isNew ? 'createPlan' : 'editPlan'))
  useSaveButton({
    testID: 'edit-plan-save',
    analyticsName: isNew ? 'planCreate' : 'planEdit',
    recordId: planId,
    isNew,
    isDisabled: !isNew && !plan,
    isSaving,
    onPress: onSavePress,
  })

  const fields = <PlanFields plan={plan} {...form} />
  // Must come before the checks below, since a new plan has no record and would end in the loading
  // indicator. With "handled", a tap on a control works while the keyboard is open.
  if (isNew) return <ScrollView keyboardShouldPersistTaps="handled">{fields}</ScrollView>
  // Checked before `hasFailed`, so a plan that is at hand stays on screen even if that flag is
  // set.
  if (plan) return <PlanDaysList plan={plan}>{fields}</PlanDaysList>
  return hasFailed ? <PlanLoadFailure isGone={isGone} /> : <LoadingIndicator />
}
