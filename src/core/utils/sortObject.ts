/** A map's entries in the order of its ids, skipping ids without one; with no order, all of them. */
export const sortObject = <Entry>(
  byId: Readonly<Partial<Record<string, Entry>>>,
  order: readonly string[] = [],
): Entry[] =>
  (order.length > 0 ? order : Object.keys(byId))
    .map((id) => byId[id])
    .filter((entry) => entry !== undefined)
