/*
 * Holds the form that creates or edits a plan. The values shown are those of the stored plan with
 * the user's changes laid over them, so a reload of the plan still reaches the untouched fields.
 * Saving validates that merged form and then sends one request: an update if there is a plan, a
 * creation if not. Navigation follows a successful request, by way of `closeSaved`; after a
 * failure the changes stay in place for another try.
 */
import { useNavigation } from '@react-navigation/native'
import { useState } from 'react'

import { useFormErrors } from '@/components/fields/useFormErrors'
import { useReopenAfterSignIn } from '@/components/fields/useReopenAfterSignIn'
import { reportFailure } from '@/components/failures/reportFailure'
import { useSendOnce } from '@/components/controls/useSendOnce'
import { push } from '@/core/navigationRef'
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
  /** "yyyy-MM-dd", or empty. */
  suggestedStartDate: string
  numberOfDays: string
}

const planConstraints = {
  planName: [presence],
  suggestedStartDate: [presence],
  numberOfDays: [presence, wholeNumber({ greaterThan: 0, lessThan: 1095 })],
}

/** The form of an existing plan, or without one of a new plan. */
export function useEditPlan(plan: Plan | undefined, params: RouteParams['PLAN_EDIT']) {
  const dispatch = useAppDispatch()
  const navigation = useNavigation<ScreenNavigation>()
  // Only the changed fields: the others follow the plan, which is reloaded when the editor opens.
  const [changes, setChanges] = useState(params.unsaved ?? {})
  const { isSending: isSaving, sendOnce } = useSendOnce()
  const closeSaved = useReopenAfterSignIn(Object.keys(changes).length > 0, () =>
    push(Routes.PLAN_EDIT, { ...params, unsaved: changes }),
  )
  const storedStart = parseStoredDate(plan?.suggestedStartDate ?? '')
  // `changes` comes last so that what was typed wins over what is stored. A name that the user has
  // emptied stays empty and fails its check, instead of falling back to the plan's name.
  const form: PlanForm = {
    planName: plan?.name ?? '',
    suggestedStartDate: storedStart ? toCalendarDay(storedStart) : '',
    numberOfDays: '',
    ...changes,
  }
  // With an existing plan `numberOfDays` starts as an empty string and `send` does not pass it on,
  // so its rules are dropped. Otherwise `presence` would stop every save of such a plan.
  const { errors, findErrors } = useFormErrors(
    form,
    plan ? { ...planConstraints, numberOfDays: [] } : planConstraints,
  )

  async function send(fields: { name: string; suggestedStartDate: string }) {
    if (plan) {
      const { ok } = await reportFailure(dispatch(updatePlan({ planId: plan.id, ...fields })))
      if (ok) closeSaved(() => navigation.goBack())
      return ok
    }
    // `findErrors` has passed by now. Without that check an empty field would become a plan of 0
    // days, as `Number('')` is 0.
    const days = Number(form.numberOfDays)
    const created = await reportFailure(dispatch(createPlan({ ...fields, days })))
    if (created.ok) {
      const opened = { planId: String(created.result.id), planName: fields.name }
      const itemToAdd = params.isNew ? params.initItem : undefined
      // `replace` takes the form out of the stack, so going back from the new plan does not lead
      // to a form that would create it again.
      closeSaved(() => {
        if (itemToAdd) navigation.replace(Routes.ADD_TO_PLAN_DAY, { ...opened, itemToAdd })
        else navigation.replace(Routes.PLAN_DETAILS, opened)
      })
    }
    return created.ok
  }

  function onSavePress() {
    if (findErrors()) return
    const { planName, suggestedStartDate } = form
    void sendOnce(() => send({ name: planName.trim(), suggestedStartDate }))
  }

  // Merges into the latest state rather than the rendered one, so two changes made before the next
  // render are both kept.
  const onChange = (change: Partial<PlanForm>) => setChanges((all) => ({ ...all, ...change }))
  return { form, errors, isSaving, onChange, onSavePress }
}
