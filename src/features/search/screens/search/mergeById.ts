import { uniqueBy } from '@/core/utils/uniqueBy'

type Identified = { id: number | string }

/** Both lists as one; of two records with the same id, the first list's stays. */
export const mergeById = <First extends Identified, Second extends Identified>(
  first: First[],
  second: Second[],
) => uniqueBy([...first, ...second], ({ id }) => String(id))
