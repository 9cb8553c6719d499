/** The first moment after `after` of a daily series that begins at `first`, by the local clock. */
export function nextOccurrence(first: Date, after: Date): Date {
  if (first > after) return first
  const next = new Date(after)
  next.setHours(first.getHours(), first.getMinutes(), first.getSeconds(), 0)
  if (next <= after) next.setDate(next.getDate() + 1)
  return next
}
