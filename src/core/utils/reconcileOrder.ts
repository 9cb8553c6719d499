/**
 * Adapts a list's new order to what other devices have changed since this one loaded the list. Ids that they
 * have deleted are left out. Ids that they have added come last, because the service would delete whatever
 * the order lacks.
 */
export function reconcileOrder(
  ids: string[],
  loaded: readonly { id: string }[] = [],
  stored?: readonly { id: number }[],
) {
  if (!stored) return ids
  const known = new Set([...ids, ...loaded.map(({ id }) => id)])
  const existing = new Set(stored.map(({ id }) => String(id)))
  return [...ids.filter((id) => existing.has(id)), ...[...existing].filter((id) => !known.has(id))]
}
