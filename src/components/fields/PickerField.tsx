import { Keyboard } from 'react-native'

import { TextField, type TextFieldProps } from './TextField'
import { Icon } from '../Icon'
import { TouchableMask } from '../controls/TouchableMask'
import { makeStyles } from '@/theme/makeStyles'
import { ms } from '@/theme/scale'

interface Props extends Pick<TextFieldProps, 'error' | 'helperText'> {
  label: string
  value: string
  isOpen: boolean
  onOpen: () => void
  testID: string
}

/** Looks like a text field, but opens a picker. */
export function PickerField({ label, value, isOpen, onOpen, testID, ...message }: Props) {
  const styles = useStyles()

  function open() {
    Keyboard.dismiss()
    onOpen()
  }

  return (
    <TouchableMask
      testID={testID}
      aria-label={[label, value, message.helperText].filter(Boolean).join(', ')}
      onPress={open}
    >
      <TextField {...message} readOnly label={label} value={value} looksFocused={isOpen} hasIcon />
      {!message.error && <Icon name="arrow-drop-down" size={ms(24)} style={styles.arrow} />}
    </TouchableMask>
  )
}

const useStyles = makeStyles(() => ({
  arrow: { position: 'absolute', top: ms(17), end: ms(12) },
}))
