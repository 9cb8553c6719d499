import { useNavigation } from '@react-navigation/native'
import { useState } from 'react'

import { useFormErrors } from '@/components/fields/useFormErrors'
import { reportFailure } from '@/components/failures/reportFailure'
import { useSendOnce } from '@/components/controls/useSendOnce'
import type { Plan } from '@/core/records/plan'
import { Routes, type RouteParams } from '@/core/routes'
import type { ScreenNavigation } from '@/core/screenProps'
import { parseStoredDate } from '@/i18n/dates'
import { presence, wholeNumber } from '@/i18n/validation'
import { useAppDispatch } from '@/store/shared/storeHooks'

import { createPlan, updatePlan } from '../../planActions'
import { toCalendarDay } from '../../planDates'

/** The fields are named by their labels' keys, which the error messages quote. */
export type PlanForm = {
  planName: string
  suggestedStartDate: Date | null
  numberOfDays: string
}

type WaitingItem = RouteParams['ADD_TO_PLAN']['itemToAdd']

const planConstraints = {
  planName: [presence],
  suggestedStartDate: [presence],
  numberOfDays: [presence, wholeNumber({ greaterThan: 0, lessThan: 1095 })],
}

/** The form of an existing plan, or without one of a new plan. */
export function useEditPlan(plan: Plan | undefined, initItem: WaitingItem | undefined) {
  const dispatch = useAppDispatch()
  const navigation = useNavigation<ScreenNavigation>()
  // Only the changed fields: the others follow the plan, which is reloaded when the editor opens.
  const [changes, setChanges] = useState<Partial<PlanForm>>({})
  const { isSending: isSaving, sendOnce } = useSendOnce()
  const form: PlanForm = {
    planName: plan?.name ?? '',
    suggestedStartDate: parseStoredDate(plan?.suggestedStartDate ?? ''),
    numberOfDays: '',
    ...changes,
  }
  const { errors, findErrors } = useFormErrors(
    form,
    plan ? { ...planConstraints, numberOfDays: [] } : planConstraints,
  )

  async function send(fields: { name: string; suggestedStartDate: string }) {
    if (plan) {
      const { ok } = await reportFailure(dispatch(updatePlan({ planId: plan.id, ...fields })))
      if (ok && navigation.isFocused()) navigation.goBack()
      return ok
    }
    const days = Number(form.numberOfDays)
    const created = await reportFailure(dispatch(createPlan({ ...fields, days })))
    if (created.ok && navigation.isFocused()) {
      const params = { planId: String(created.result.id), planName: fields.name }
      if (initItem) navigation.replace(Routes.ADD_TO_PLAN_DAY, { ...params, itemToAdd: initItem })
      else navigation.replace(Routes.PLAN_DETAILS, params)
    }
    return created.ok
  }

  function onSavePress() {
    if (findErrors() || !form.suggestedStartDate) return
    const suggestedStartDate = toCalendarDay(form.suggestedStartDate)
    void sendOnce(() => send({ name: form.planName.trim(), suggestedStartDate }))
  }

  const onChange = (change: Partial<PlanForm>) => setChanges((all) => ({ ...all, ...change }))
  return { form, errors, isSaving, onChange, onSavePress }
}
