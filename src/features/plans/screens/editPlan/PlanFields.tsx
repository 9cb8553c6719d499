/*
 * Draws the inputs of the plan form without holding their values. Each edit goes up through
 * `onChange` and comes back in `form`, and the only state kept here is whether the date picker is
 * open.
 */
import { useState } from 'react'
import { View } from 'react-native'

import { DateTimePicker } from '@/components/fields/DateTimePicker'
import { getErrorHelperText } from '@/components/fields/getErrorHelperText'
import { PickerField } from '@/components/fields/PickerField'
import { TextField } from '@/components/fields/TextField'
import { useFieldFocus } from '@/components/fields/useFieldFocus'
import { DATE_FORMAT } from '@/core/constants'
import type { Plan } from '@/core/records/plan'
import { formatDate, parseStoredDate } from '@/i18n/dates'
import { toLatinDigits } from '@/i18n/toLatinDigits'
import { translateText } from '@/i18n/translate'
import type { ValidationErrors } from '@/i18n/validation'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import { getEarliestStart, toCalendarDay } from '../../planDates'
import type { PlanForm } from './useEditPlan'

/**
 * The names passed to `connectField`, in the order of the fields on screen. The start date is
 * absent because it opens a picker and is not connected.
 */
const newPlanFields = ['planName', 'numberOfDays'] as const

interface Props {
  /** Absent for a new plan, which also asks for its number of days. */
  plan: Plan | undefined
  form: PlanForm
  errors: ValidationErrors<keyof PlanForm>
  /**
   * Gets only the fields that changed, so the owner has to merge them into the rest of the form.
   */
  onChange: (change: Partial<PlanForm>) => void
}

export function PlanFields({ plan, form, errors, onChange }: Props) {
  const styles = useStyles()
  const [isPickerShown, setIsPickerShown] = useState(false)
  // An existing plan does not render the number of days, so that field must stay out of the list
  // as well.
  const { connectField } = useFieldFocus<keyof PlanForm>(plan ? ['planName'] : newPlanFields)
  // The form keeps the date as text. It is parsed here once, for the picker and for the formatted
  // label, and a text that gives no date leaves the field empty.
  const startDate = parseStoredDate(form.suggestedStartDate)
  const dateLabel = translateText('suggestedStartDate')
  // The presence of the key marks a field as wrong, whatever its value, so an owner has to remove
  // the key and not just set it to undefined.
  const errorOf = (field: keyof PlanForm) => ({
    error: field in errors,
    helperText: getErrorHelperText(errors, field),
  })

  // The number of days passes through `toLatinDigits` on every change, so the form holds the
  // converted text and the field shows it. The earliest date on offer depends on the plan, which
  // is undefined for a new one.
  return (
    <>
      <View style={styles.fields}>
        <TextField
          {...errorOf('planName')}
          {...connectField('planName')}
          testID="plan-name"
          label={translateText('planName')}
          value={form.planName}
          onChangeText={(planName) => onChange({ planName })}
          autoCapitalize="words"
        />
        <PickerField
          {...errorOf('suggestedStartDate')}
          testID="plan-start-date"
          label={dateLabel}
          value={startDate ? formatDate(startDate, DATE_FORMAT) : ''}
          isOpen={isPickerShown}
          onOpen={() => setIsPickerShown(true)}
        />
        {!plan && (
          <TextField
            {...errorOf('numberOfDays')}
            {...connectField('numberOfDays')}
            testID="plan-days"
            label={translateText('numberOfDays')}
            value={form.numberOfDays}
            onChangeText={(text) => onChange({ numberOfDays: toLatinDigits(text) })}
            inputMode="numeric"
          />
        )}
      </View>
      <DateTimePicker
        containerTitle={dateLabel}
        value={startDate}
        minimumDate={getEarliestStart(plan)}
        isPickerShown={isPickerShown}
        setIsPickerShown={setIsPickerShown}
        onDateConfirmed={(date) => {
          setIsPickerShown(false)
          // The date enters the form only here, on confirmation, so closing the picker in another
          // way leaves it unchanged. `toCalendarDay` makes the text that `parseStoredDate` reads
          // at the next render.
          onChange({ suggestedStartDate: toCalendarDay(date) })
        }}
      />
    </>
  )
}

/**
 * The side margin belongs here, since neither the scroll view nor the list header that holds these
 * fields adds one.
 */
const useStyles = makeStyles(() => ({
  fields: { gap: vs(24), paddingVertical: vs(16), paddingHorizontal: layout.SCREEN_MARGIN },
}))
