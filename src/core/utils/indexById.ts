/**
 * Of items that share an id, the last one wins.
 */
export const indexById = <Item extends { id: string }>(items: readonly Item[] = []) =>
  new Map(items.map((item) => [item.id, item]))
