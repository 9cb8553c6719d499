/** The id of a record that the service has not stored yet. */
export type TemporaryId = `temp-${string}`

type Id = string | number

let lastNumber = 0

/** Based on the clock, since queued records survive a restart. */
export function createTempId(): TemporaryId {
  lastNumber = Math.max(lastNumber + 1, Date.now())
  return `temp-${lastNumber}`
}

export const checkTempId = (id: Id = '') => String(id).includes('temp-')

/** A filter that keeps the records, or ids, that the service knows. */
export const filterTempIds = (value: Id | { id?: Id }) =>
  !checkTempId(typeof value === 'object' ? value.id : value)
