/** True for a plain object; false for arrays, dates and other class instances. */
export function isRecord(value: unknown): value is Record<string, unknown> {
  if (typeof value !== 'object' || value === null) return false
  const prototype: unknown = Object.getPrototypeOf(value)
  // Not compared with Object.prototype: an object parsed in another realm has that realm's.
  return prototype === null || Object.getPrototypeOf(prototype) === null
}
