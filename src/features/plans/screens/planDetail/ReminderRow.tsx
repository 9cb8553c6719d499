import { useState } from 'react'
import { View } from 'react-native'

import { DateTimePicker } from '@/components/fields/DateTimePicker'
import { Switch } from '@/components/controls/Switch'
import { Text } from '@/components/Text'
import { Touchable } from '@/components/controls/Touchable'
import type { Plan } from '@/core/records/plan'
import { formatTime } from '@/i18n/dates'
import { translateText } from '@/i18n/translate'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import { getReminderTime } from '../../planDates'
import { setPlanReminder, startPlanReminder } from '../../reminders/reminderActions'
import type { PlanStatus } from './usePlanDetail'

export function ReminderRow({ plan, status }: { plan: Plan; status: PlanStatus }) {
  const { id: planId, startDate } = plan
  const styles = useStyles()
  const dispatch = useAppDispatch()
  const [isPickerShown, setIsPickerShown] = useState(false)
  const reminder = new Date(useAppSelector(({ plans }) => plans.reminders[planId]) ?? NaN)
  // A reset keeps the reminder, which must then still show so that it can be switched off.
  const isOn = Boolean(startDate) && !Number.isNaN(reminder.getTime())
  const isDisabled = !isOn && (!status.isStarted || status.isCompleted)
  const label = translateText('reminder')

  function onSwitchPress() {
    if (isOn) dispatch(setPlanReminder({ planId, time: null }))
    else setIsPickerShown(true)
  }

  function onReminderTimeConfirm(chosen: Date) {
    setIsPickerShown(false)
    const time = getReminderTime(startDate, chosen, Math.max(status.openDayIndex, 0))
    void dispatch(startPlanReminder({ planId, time, isPicked: true }))
  }

  return (
    <View style={[styles.row, isDisabled && styles.disabledReminder]}>
      <Touchable
        testID="planReminder"
        disabled={!isOn}
        onPress={() => setIsPickerShown(true)}
        style={[styles.cell, styles.label]}
      >
        <Text>
          {isOn ? `${label}: ` : label}
          {isOn && <Text color="secondaryText">{formatTime(reminder)}</Text>}
        </Text>
      </Touchable>
      <Touchable
        testID="planReminderSwitch"
        role="switch"
        aria-label={label}
        aria-checked={isOn}
        disabled={isDisabled}
        onPress={onSwitchPress}
        style={styles.cell}
      >
        <Switch value={isOn} />
      </Touchable>
      <DateTimePicker
        mode="time"
        containerTitle={`${translateText('remindMeAt')}...`}
        value={isOn ? reminder : undefined}
        isPickerShown={isPickerShown}
        setIsPickerShown={setIsPickerShown}
        onDateConfirmed={onReminderTimeConfirm}
      />
    </View>
  )
}

const useStyles = makeStyles(() => ({
  row: { flexDirection: 'row' },
  disabledReminder: { opacity: 0.4 },
  cell: { justifyContent: 'center', minHeight: vs(52), paddingHorizontal: layout.SCREEN_MARGIN },
  label: { flex: 1, paddingVertical: vs(8), paddingEnd: 0 },
}))
