/**
 * The ids of a list in its new order, as they are sent. The service deletes what they lack, so they
 * end with what another device has added since this one loaded the list.
 */
export function orderWithAdded(
  ids: string[],
  loaded: readonly { id: string }[] = [],
  stored: readonly { id: number }[] = [],
) {
  const known = new Set([...ids, ...loaded.map(({ id }) => id)])
  return [...ids, ...stored.map(({ id }) => String(id)).filter((id) => !known.has(id))]
}
