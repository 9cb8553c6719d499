import { useState } from 'react'
import { View } from 'react-native'

import { DateTimePicker } from '@/components/fields/DateTimePicker'
import { PickerField } from '@/components/fields/PickerField'
import { DATE_FORMAT } from '@/core/constants'
import { formatDate } from '@/i18n/dates'
import { translateText } from '@/i18n/translate'

interface Props {
  birthday: Date | null
  onChange: (birthday: Date) => void
}

export function BirthdayField({ birthday, onChange }: Props) {
  const [isOpen, setIsOpen] = useState(false)
  const label = translateText('birthday')

  function confirm(date: Date) {
    onChange(date)
    setIsOpen(false)
  }

  return (
    <View>
      <PickerField
        testID="birthday"
        label={label}
        value={birthday ? formatDate(birthday, DATE_FORMAT) : ''}
        isOpen={isOpen}
        onOpen={() => setIsOpen(true)}
      />
      <DateTimePicker
        containerTitle={label}
        value={birthday}
        maximumDate={new Date()}
        isPickerShown={isOpen}
        setIsPickerShown={setIsOpen}
        onDateConfirmed={confirm}
      />
    </View>
  )
}
