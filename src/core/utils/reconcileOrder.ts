/**
 * Adapts a list's new order to what other devices have changed since this one loaded the list. Ids that they
 * have deleted are left out. Ids that they have added come last, because the service would delete whatever
 * the order lacks. Without `ids`, the stored order stays, except for `deletedIds`.
 */
export function reconcileOrder(
  stored: readonly { id: number }[],
  ids: string[] = [],
  deletedIds: string[] = [],
) {
  const known = new Set([...ids, ...deletedIds])
  const existing = new Set(stored.map(({ id }) => String(id)))
  return [...ids.filter((id) => existing.has(id)), ...[...existing].filter((id) => !known.has(id))]
}
