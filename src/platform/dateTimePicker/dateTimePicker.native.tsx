import SystemPicker, { DateTimePickerAndroid } from '@react-native-community/datetimepicker'
import { useState } from 'react'

import { isAndroid } from '../os/os'
import type { DateTimeInputProps, DateTimePickerFacility } from './types'

function Input(props: DateTimeInputProps) {
  const [shown, setShown] = useState(props.initialDate)

  return (
    <SystemPicker
      display="spinner"
      mode={props.mode}
      value={shown}
      minimumDate={props.minimumDate}
      maximumDate={props.maximumDate}
      // eslint-disable-next-line no-restricted-syntax -- the native picker knows no `aria-label`
      accessibilityLabel={props.label}
      textColor={props.textColor}
      themeVariant={props.isLightMode ? 'light' : 'dark'}
      onValueChange={(_event, date) => {
        setShown(date)
        props.onChange(date)
      }}
    />
  )
}

const openDialog: DateTimePickerFacility['openDialog'] = (request, { onConfirm, onCancel }) => {
  const { mode, initialDate, minimumDate, maximumDate } = request
  let isOpen = true
  DateTimePickerAndroid.open({
    mode,
    value: initialDate,
    minimumDate,
    maximumDate,
    is24Hour: false,
    onValueChange(_event, date) {
      isOpen = false
      onConfirm(date)
    },
    onDismiss() {
      isOpen = false
      onCancel()
    },
  })
  return () => {
    if (isOpen) void DateTimePickerAndroid.dismiss(mode)
  }
}

export const dateTimePicker: DateTimePickerFacility = isAndroid ? { Input, openDialog } : { Input }
