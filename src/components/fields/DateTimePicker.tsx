import { useEffect, useEffectEvent, useState } from 'react'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { ButtonTypes } from '@/core/appTypes'
import { type TextKey, translateText } from '@/i18n/translate'
import { dateTimePicker } from '@/platform/dateTimePicker/dateTimePicker'
import { makeStyles } from '@/theme/makeStyles'
import { s } from '@/theme/scale'
import { useTheme } from '@/theme/ThemeProvider'

import { AppModal } from '../overlays/AppModal'
import { Button } from '../controls/Button'
import { Text } from '../Text'
import { type DateTimeOptions, toDateTimeRequest } from './toDateTimeRequest'

interface DateTimePickerProps extends DateTimeOptions {
  isPickerShown: boolean
  /** Called with false when the user cancels. */
  setIsPickerShown: (isShown: boolean) => void
  /** The picker stays until its parent hides it. */
  onDateConfirmed: (date: Date) => void
  containerTitle?: string
  buttonText?: TextKey
}

/** The system's dialog on Android, a sheet with the app's own header elsewhere. */
export function DateTimePicker(props: DateTimePickerProps) {
  if (!props.isPickerShown) return null
  return dateTimePicker.openDialog ? <SystemDialog {...props} /> : <Sheet {...props} />
}

function SystemDialog(props: DateTimePickerProps) {
  const onConfirm = useEffectEvent(props.onDateConfirmed)
  const onCancel = useEffectEvent(() => props.setIsPickerShown(false))
  const [request] = useState(() => toDateTimeRequest(props))

  useEffect(() => dateTimePicker.openDialog?.(request, { onConfirm, onCancel }), [request])
  return null
}

function Sheet(props: DateTimePickerProps) {
  const { containerTitle = '', buttonText = 'save' } = props
  const styles = useStyles()
  const { theme, isLightMode } = useTheme()
  const insets = useSafeAreaInsets()
  const [request] = useState(() => toDateTimeRequest(props))
  const [chosen, setChosen] = useState<Date | undefined>(request.initialDate)

  return (
    <AppModal
      visible
      aria-label={containerTitle}
      onDismiss={() => props.setIsPickerShown(false)}
      style={styles.placement}
    >
      <View style={styles.sheet}>
        <View style={styles.header}>
          <Text variant="alternateTitle" role="heading" style={styles.title}>
            {containerTitle}
          </Text>
          <Button
            testID="dt-save-button"
            type={ButtonTypes.FLAT_LIGHT}
            text={translateText(buttonText)}
            disabled={!chosen}
            onPress={() => chosen && props.onDateConfirmed(chosen)}
          />
        </View>
        <View style={[styles.input, { paddingBottom: insets.bottom }]}>
          <dateTimePicker.Input
            {...request}
            label={containerTitle}
            isLightMode={isLightMode}
            textColor={theme.text}
            onChange={setChosen}
          />
        </View>
      </View>
    </AppModal>
  )
}

const useStyles = makeStyles((colors) => ({
  placement: { justifyContent: 'flex-end' },
  sheet: {
    borderTopStartRadius: s(20),
    borderTopEndRadius: s(20),
    overflow: 'hidden',
    backgroundColor: colors.panel,
  },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingStart: s(24),
    paddingEnd: s(8),
    backgroundColor: colors.page,
  },
  title: { flex: 1 },
  input: { alignItems: 'center', justifyContent: 'center', minHeight: s(140) },
}))
