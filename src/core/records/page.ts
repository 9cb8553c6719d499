import { number, optional, or, record } from './lenient'

export const pageMetaSchema = record({
  currentPage: or(number, 1),
  total: optional(number),
  count: optional(number),
  perPage: optional(number),
  totalPages: optional(number),
  lastPage: optional(number),
})
