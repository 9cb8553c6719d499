import { uniqueBy } from '@/core/utils/uniqueBy'

/** Up to `count` items with distinct names, in random order. */
export function getRandomItems<Item extends { name: string }>(items: Item[], count: number) {
  const remaining = uniqueBy(items, ({ name }) => name)
  const takeOne = () => remaining.splice(Math.floor(Math.random() * remaining.length), 1)
  return Array.from({ length: count }, takeOne).flat()
}
