import type { UseCellRef } from './types'

/** On phones a covered screen keeps its layout. */
export const useCellRef: UseCellRef = (listsRef) => listsRef
