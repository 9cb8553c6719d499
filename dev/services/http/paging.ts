import type { Context } from 'hono'
import { z } from 'zod'

import { check, count, optional } from './input'

const pageQuery = z.object({ page: optional(count), limit: optional(count) })
const orderQuery = z.object({ sort_dir: optional(z.enum(['asc', 'desc'])) })

function slicePage<T>(all: T[], page: number, size: number) {
  return {
    data: all.slice((page - 1) * size, page * size),
    total: all.length,
    per_page: size,
    current_page: page,
    last_page: Math.max(1, Math.ceil(all.length / size)),
  }
}

function withMeta<T>({ data, ...paging }: ReturnType<typeof slicePage<T>>) {
  const pagination = { ...paging, count: data.length, total_pages: paging.last_page }
  return { data, meta: { pagination } }
}

export const onePage = <T>(all: T[]) => withMeta(slicePage(all, 1, all.length || 1))

/**
 * The requested page, with its pagination under `meta`. Without a page size it holds everything.
 */
export function pageWithMeta<T>(c: Context, all: T[], defaultSize = all.length || 1) {
  const { page = 1, limit = defaultSize } = check(pageQuery, c.req.query())
  return withMeta(slicePage(all, page, limit))
}

/** The requested page, with its pagination fields beside `data`. */
export function flatPage<T>(c: Context, all: T[], view: (record: T) => object) {
  const { page = 1, limit = 20 } = check(pageQuery, c.req.query())
  const slice = slicePage(all, page, limit)
  return { ...slice, data: slice.data.map(view) }
}

/** Orders by `sort_by`, which must be one of `fields`, and by id where that leaves a tie. */
export function sorted<T extends { id: number }>(
  c: Context,
  records: T[],
  fields: (keyof T & string)[],
  defaultDirection: 'asc' | 'desc' = 'asc',
) {
  const { sort_by: field, sort_dir: direction = field ? 'asc' : defaultDirection } = check(
    orderQuery.extend({ sort_by: optional(z.literal(fields)) }),
    c.req.query(),
  )
  const byField = (a: T, b: T) =>
    field ? String(a[field]).localeCompare(String(b[field]), 'en', { numeric: true }) : 0
  const ascending = [...records].sort((a, b) => byField(a, b) || a.id - b.id)
  return direction === 'asc' ? ascending : ascending.reverse()
}
