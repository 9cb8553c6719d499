import { useState } from 'react'
import type { TextInputInstance } from 'react-native'

/** Leads through a form's text fields, which are named in their order on the screen. */
export function useFieldFocus<Name extends string>(names: readonly Name[]) {
  const [inputs] = useState(() => new Map<string, TextInputInstance | null>())

  /** The properties with which Enter goes on to the next field. */
  function connectField(name: Name) {
    const next = names[names.indexOf(name) + 1]
    const ref = (input: TextInputInstance | null) => void inputs.set(name, input)
    if (next === undefined) return { ref }
    return {
      ref,
      enterKeyHint: 'next' as const,
      // Without it, a phone's keyboard closes and opens again.
      submitBehavior: 'submit' as const,
      onSubmitEditing: () => inputs.get(next)?.focus(),
    }
  }

  /** Also scrolls there: on a small screen the message may be far from the button that was pressed. */
  function focusFirstInvalid(errors: object) {
    inputs.get(names.find((name) => name in errors) ?? '')?.focus()
  }

  return { connectField, focusFirstInvalid }
}
