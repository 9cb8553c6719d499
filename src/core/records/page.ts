import { number, optional, record } from './lenient'

export const pageMetaSchema = record({
  currentPage: number,
  total: optional(number),
  count: optional(number),
  perPage: optional(number),
  totalPages: optional(number),
  lastPage: optional(number),
})
