/*
 * Compares recursively, from identical values through dates and arrays to plain objects.
 */
import { isRecord } from './isRecord'

/** Compares plain data (objects, arrays, dates and primitives) at every depth. */
export function isEqual(a: unknown, b: unknown): boolean {
  // Unlike `===`, this makes NaN equal to itself.
  if (Object.is(a, b)) return true
  if (a instanceof Date && b instanceof Date) return a.getTime() === b.getTime()
  if (Array.isArray(a) && Array.isArray(b)) {
    return a.length === b.length && a.every((item, index) => isEqual(item, b[index]))
  }
  if (!isRecord(a) || !isRecord(b)) return false

  const keys = Object.keys(a)
  // `hasOwn` tells a missing key from an undefined one: `{ a: undefined }` differs from `{ b:
  // undefined }`.
  return (
    keys.length === Object.keys(b).length &&
    keys.every((key) => Object.hasOwn(b, key) && isEqual(a[key], b[key]))
  )
}
