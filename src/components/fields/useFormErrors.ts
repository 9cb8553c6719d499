import { useState } from 'react'

import { type Constraints, validate, type ValidationErrors } from '@/i18n/validation'

/** Looks for errors when the form is submitted. Each then shows until its field is corrected. */
export function useFormErrors<
  Form extends Readonly<Record<string, unknown>>,
  Field extends keyof Form & string,
>(form: Form, constraints: Constraints<Field>) {
  const [refused, setRefused] = useState<ValidationErrors<Field>>({})
  const found = validate<Field>(form, constraints)
  const errors: ValidationErrors<keyof Form & string> = {}
  for (const field in found) if (field in refused) errors[field] = found[field]

  /** Returns undefined when every field is valid. */
  function findErrors() {
    setRefused(found ?? {})
    return found
  }

  return { errors, findErrors }
}
