/** Keeps the first item of each key, in the order given. */
export function uniqueBy<Item>(items: readonly Item[], getKey: (item: Item) => unknown): Item[] {
  const seen = new Set<unknown>()
  return items.filter((item) => {
    const key = getKey(item)
    const isFirst = !seen.has(key)
    seen.add(key)
    return isFirst
  })
}
