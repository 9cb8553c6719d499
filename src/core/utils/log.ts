/**
 * Reports a failure that the user is not told about. Only development builds print it, because the
 * values may hold tokens and private notes.
 */
export function log(label: string, ...values: unknown[]) {
  if (__DEV__) console.warn(label, ...values)
}
