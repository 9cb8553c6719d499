/*
 * Opens dialogs, a link and the date and time picker from buttons, with the global error view
 * below them. A dialog button passes its options to show, while the picker is driven by local
 * state: a mode opens it, and confirming or closing clears the mode.
 */
import { useState } from 'react'
import { View } from 'react-native'

import { Button } from '@/components/controls/Button'
import { DateTimePicker } from '@/components/fields/DateTimePicker'
import { GlobalError } from '@/components/failures/GlobalError'
import { openUrl } from '@/components/openUrl'
import { Text } from '@/components/Text'
import { type GlobalDialogOptions, show } from '@/core/dialog'
import { useSharedStyles } from '@/theme/sharedStyles'

/**
 * Each key becomes the text and the React key of a button. The third action calls show from inside
 * an open dialog, which tests one dialog following another.
 */
const dialogs: Record<string, GlobalDialogOptions> = {
  Crowded: {
    title: 'You need an account to keep your notes',
    supportingText: 'Sign in, or create an account. It takes less than a minute.',
    confirmText: 'Create account',
    cancelText: 'Cancel',
    tertiaryActionItem: { text: 'Sign in', index: 1, onPress: () => show({ title: 'Hello' }) },
    showCloseIcon: true,
  },
}

export default function Dialogs() {
  const styles = useSharedStyles()
  // Holds both which picker is wanted and whether it is open; undefined means closed.
  const [mode, setMode] = useState<'date' | 'time'>()
  // Months count from zero, so this is 9 March 2020 at 19:05 local time.
  const [date, setDate] = useState(new Date(2020, 2, 9, 19, 5))

  return (
    <View style={styles.flexContainer}>
      <View style={styles.screenPadding}>
        {Object.entries(dialogs).map(([name, options]) => (
          <Button key={name} text={name} onPress={() => show(options)} />
        ))}
        <Button text="Link" onPress={() => openUrl('example.org')} />
        <Button text="Date" onPress={() => setMode('date')} />
        <Button text="Time" onPress={() => setMode('time')} />
        <Text testID="chosen-date">{date.toLocaleString()}</Text>
      </View>
      <GlobalError
        title="somethingWentWrong"
        supportText="cannotDisplayScreen"
        buttonText="relaunch"
        buttonAction={() => location.reload()}
      />
      <DateTimePicker
        isPickerShown={mode !== undefined}
        setIsPickerShown={() => setMode(undefined)}
        mode={mode}
        value={date}
        maximumDate={new Date()}
        containerTitle="Birthday"
        onDateConfirmed={(chosen) => {
          // Confirming has to clear the mode as well, because the picker counts as shown while a
          // mode is set.
          setMode(undefined)
          setDate(chosen)
        }}
      />
    </View>
  )
}
