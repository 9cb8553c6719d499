import type { ComponentType } from 'react'

export interface DateTimeRequest {
  mode: 'date' | 'time'
  initialDate: Date
  minimumDate: Date
  maximumDate?: Date
}

export interface DateTimeInputProps extends DateTimeRequest {
  /** Receives undefined while the typed value is incomplete or out of range. */
  onChange: (date: Date | undefined) => void
  label: string
  isLightMode: boolean
  textColor: string
}

export interface DateTimePickerFacility {
  /** The bare control, for a sheet of the app's own. */
  Input: ComponentType<DateTimeInputProps>
  /** Where the system has a whole dialog, this opens it and returns a function that closes it. */
  openDialog?: (
    request: DateTimeRequest,
    handlers: { onConfirm: (date: Date) => void; onCancel: () => void },
  ) => () => void
}
