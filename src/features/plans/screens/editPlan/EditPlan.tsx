import { useLayoutEffect, useRef } from 'react'
import { ScrollView } from 'react-native'

import { Button } from '@/components/Button'
import { LoadingIndicator } from '@/components/LoadingIndicator'
import { ButtonTypes } from '@/core/appTypes'
import type { ScreenProps } from '@/core/screenProps'
import { translateText } from '@/i18n/translate'
import { makeStyles } from '@/theme/makeStyles'
import { s } from '@/theme/scale'

import { useGetPlan } from '../../planHooks'
import { PlanLoadFailure } from '../../PlanLoadFailure'
import { PlanDaysList } from './PlanDaysList'
import { PlanFields } from './PlanFields'
import { useEditPlanHooks } from './useEditPlanHooks'

export function EditPlan({ navigation, route }: ScreenProps<'PLAN_EDIT' | 'PLAN_EDIT_MODAL'>) {
  const { params } = route
  const { isNew } = params
  const planId = isNew ? undefined : params.planId
  const styles = useStyles()
  const { plan, hasFailed, isGone, retry } = useGetPlan(planId)
  const { isSaving, onSavePress, ...form } = useEditPlanHooks(
    plan,
    isNew ? params.initItem : undefined,
  )
  const canSave = isNew || plan !== undefined

  // Read at press time, so that typing does not re-render the navigator.
  const save = useRef(onSavePress)
  useLayoutEffect(() => {
    save.current = onSavePress
  })

  useLayoutEffect(() => {
    navigation.setOptions({
      title: translateText(isNew ? 'createPlan' : 'editPlan'),
      headerRight: () => (
        <Button
          testID="edit-plan-save"
          type={ButtonTypes.FLAT_LIGHT}
          text={translateText('save')}
          analyticsName={isNew ? 'planCreate' : 'planEdit'}
          analyticsAttributes={{ id: planId, isNew }}
          disabled={!canSave}
          isLoading={isSaving}
          onPress={() => save.current()}
          style={styles.save}
        />
      ),
    })
  }, [navigation, isNew, planId, canSave, isSaving, styles])

  const fields = <PlanFields plan={plan} {...form} />
  if (isNew) return <ScrollView keyboardShouldPersistTaps="handled">{fields}</ScrollView>
  if (plan) return <PlanDaysList plan={plan}>{fields}</PlanDaysList>
  return hasFailed ? <PlanLoadFailure isGone={isGone} retry={retry} /> : <LoadingIndicator />
}

const useStyles = makeStyles(() => ({ save: { marginVertical: 0, marginEnd: s(8) } }))
