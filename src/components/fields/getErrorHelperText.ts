/** The message that a field shows under itself: that of its first failed rule. */
export function getErrorHelperText<Field extends string>(
  errors: Partial<Record<Field, readonly string[]>>,
  field: Field,
) {
  return errors[field]?.[0] ?? ''
}
