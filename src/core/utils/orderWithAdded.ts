/**
 * The ids of a list in its new order, as they are sent. Another device may have changed the list since
 * this one loaded it. What it has deleted is left out. What it has added comes last, since the service
 * deletes what the order lacks.
 */
export function orderWithAdded(
  ids: string[],
  loaded: readonly { id: string }[] = [],
  stored?: readonly { id: number }[],
) {
  if (!stored) return ids
  const known = new Set([...ids, ...loaded.map(({ id }) => id)])
  const existing = new Set(stored.map(({ id }) => String(id)))
  return [...ids.filter((id) => existing.has(id)), ...[...existing].filter((id) => !known.has(id))]
}
