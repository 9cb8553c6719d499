import { useNavigation } from '@react-navigation/native'
import { isToday } from 'date-fns/isToday'

import { DateTimePicker } from '@/components/fields/DateTimePicker'
import { reportFailure } from '@/components/failures/reportFailure'
import { NotificationDataTags } from '@/core/appTypes'
import { show } from '@/core/dialog'
import type { Plan } from '@/core/records/plan'
import { translateText } from '@/i18n/translate'
import { push } from '@/platform/push/push'
import { useNoConnectionCallback } from '@/store/shared/hooks/useNoConnectionCallback'
import { useAppDispatch } from '@/store/shared/storeHooks'

import { resetPlan, startPlan } from '../../planStartActions'
import { getEarliestStart, toCalendarDay } from '../../planDates'
import { hasItems } from '../../planProgress'

/** Lets the picker close before the dialog opens. */
const DIALOG_DELAY = 500

export type DatePurpose = 'start' | 'change'

interface Props {
  plan: Plan
  /** The picker is open while it has one. */
  purpose: DatePurpose | undefined
  onClose: () => void
  /** The plan has been given today's date, and its first day has something to play. */
  onStartToday: () => void
}

/** Asks for a start date and, when that changes, whether the progress is kept. */
export function StartDatePicker({ plan, purpose, onClose, onStartToday }: Props) {
  const { id: planId, days } = plan
  const dispatch = useAppDispatch()
  const navigation = useNavigation()

  const onStartPlan = useNoConnectionCallback(async (date: Date) => {
    const starting = dispatch(startPlan({ planId, startDate: toCalendarDay(date) }))
    if (!(await reportFailure(starting)).ok) return
    if (plan.featured) void push.setTag(NotificationDataTags.FEATURED_PLAN, planId)
    // The user may have gone on to something else, and be listening to it.
    if (!navigation.isFocused()) return
    if (isToday(date) && days[0] && hasItems(days[0])) onStartToday()
  })

  const onResetPlan = useNoConnectionCallback((date: Date) =>
    reportFailure(dispatch(resetPlan({ planId, startDate: toCalendarDay(date) }))),
  )

  function askAboutProgress(date: Date) {
    const completed = days.filter((day) => day.completed).length
    show({
      title: translateText('wouldYouLikeToSave'),
      supportingText: translateText('youHaveCompletedDaysOf', {
        days: completed,
        total: days.length,
      }),
      cancelText: translateText('reset'),
      confirmText: translateText('save'),
      onCancel: () => onResetPlan(date),
      onConfirm: () => onStartPlan(date),
    })
  }

  function onDateConfirmed(date: Date) {
    onClose()
    if (purpose === 'change') setTimeout(() => askAboutProgress(date), DIALOG_DELAY)
    else void onStartPlan(date)
  }

  return (
    <DateTimePicker
      containerTitle={translateText(purpose === 'change' ? 'changeStartDate' : 'setStartDate')}
      buttonText={purpose === 'change' ? 'submit' : 'start'}
      minimumDate={getEarliestStart(plan)}
      isPickerShown={purpose !== undefined}
      setIsPickerShown={onClose}
      onDateConfirmed={onDateConfirmed}
    />
  )
}
