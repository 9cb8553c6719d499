import type { ItemState } from '@/core/loadState'
import { removeAccents, sanitizedMatch } from '@/core/utils/text'

import type { ListRow } from './ListRow'

type SortKey = string | number | null | undefined

export interface Arrangement<Item> {
  /** As the user typed it: case and accents do not count. */
  filterText?: string
  /** A field, or a function of the record, to sort by; records without a value come last. */
  sortValue?: keyof Item | ((item: Item) => SortKey)
  reverse?: boolean
}

interface Options<Item, Row> extends Arrangement<Item> {
  items: readonly Item[]
  toRow: (item: Item) => Row
  /** The values searched for `filterText`, at any depth; the title unless given. */
  searchIn?: (row: NoInfer<Row>) => unknown
}

function contains(value: unknown, query: string): boolean {
  if (typeof value === 'string') return sanitizedMatch(value, query) !== null
  if (typeof value !== 'object' || value === null) return false
  return Object.values(value).some((inner) => contains(inner, query))
}

function compare<Key>(a: Key, b: Key) {
  if (a == null || b == null) return Number(a == null) - Number(b == null)
  return Number(a > b) - Number(a < b)
}

/** Turns records into rows, sorted and filtered. The records are not mutated. */
export function mapForListItems<Item, Row extends ListRow>(options: Options<Item, Row>) {
  const { toRow, sortValue, searchIn = (row) => row.title } = options
  const items = [...options.items]
  if (sortValue) {
    const keyOf = (item: Item) =>
      typeof sortValue === 'function' ? sortValue(item) : item[sortValue]
    items.sort((a, b) => compare(keyOf(a), keyOf(b)))
  }
  if (options.reverse) items.reverse()

  const rows = items.map(toRow)
  const query = removeAccents(options.filterText ?? '')
  return query ? rows.filter((row) => contains(searchIn(row), query)) : rows
}

/** Drafts show in lists only once they are saved, and a deleted record only if its deletion fails. */
export const isListed = ({ draft, state }: { draft?: boolean; state?: Partial<ItemState> }) =>
  !draft && !state?.deleting
