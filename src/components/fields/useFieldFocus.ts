import { useState } from 'react'
import type { TextInput } from 'react-native'

/**
 * Moves the focus to a form's first invalid field, and so scrolls to it: on a small screen its
 * message may be far from the button that was pressed.
 */
export function useFieldFocus() {
  const [inputs] = useState(() => new Map<string, TextInput | null>())
  return {
    getFieldRef: (name: string) => (input: TextInput | null) => void inputs.set(name, input),
    focusFirstInvalid: (errors: object) => inputs.get(Object.keys(errors)[0] ?? '')?.focus(),
  }
}
