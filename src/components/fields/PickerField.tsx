import { Keyboard } from 'react-native'

import { TextField } from './TextField'
import { Icon } from '../Icon'
import { TouchableMask } from '../TouchableMask'
import { makeStyles } from '@/theme/makeStyles'
import { ms } from '@/theme/scale'

interface Props {
  label: string
  value: string
  isOpen: boolean
  onOpen: () => void
  testID: string
}

/** Looks like a text field, but opens a picker. */
export function PickerField({ label, value, isOpen, onOpen, testID }: Props) {
  const styles = useStyles()

  function open() {
    Keyboard.dismiss()
    onOpen()
  }

  return (
    <TouchableMask testID={testID} aria-label={value ? `${label}, ${value}` : label} onPress={open}>
      <TextField
        readOnly
        label={label}
        value={value}
        looksFocused={isOpen}
        inputStyle={styles.input}
      />
      <Icon name="arrow-drop-down" size={ms(24)} style={styles.arrow} />
    </TouchableMask>
  )
}

const useStyles = makeStyles(() => ({
  input: { paddingEnd: ms(44) },
  arrow: { position: 'absolute', top: ms(17), end: ms(12) },
}))
