import { fromInputValue, toInputValue } from './inputValue'
import type { DateTimeInputProps, DateTimePickerFacility } from './types'

function Input(props: DateTimeInputProps) {
  const { mode, initialDate, minimumDate, maximumDate, onChange } = props
  const limits = mode === 'date' && {
    min: toInputValue(minimumDate, mode),
    max: maximumDate && toInputValue(maximumDate, mode),
  }

  return (
    <input
      type={mode}
      required
      aria-label={props.label}
      data-testid="dt-input"
      defaultValue={toInputValue(initialDate, mode)}
      {...limits}
      onChange={({ target }) =>
        onChange(
          target.validity.valid ? fromInputValue(target.value, mode, initialDate) : undefined,
        )
      }
      style={{
        padding: 24,
        border: 'none',
        outline: 'none',
        background: 'none',
        font: '28px Roboto-Regular, sans-serif',
        color: props.textColor,
        colorScheme: props.isLightMode ? 'light' : 'dark',
      }}
    />
  )
}

export const dateTimePicker: DateTimePickerFacility = { Input }
