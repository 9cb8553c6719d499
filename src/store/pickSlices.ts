/*
 * Copies the named slices by reference; a name that the state lacks yields an undefined field.
 */
import type { RootState, SliceName } from './rootState'

export const pickSlices = (state: Partial<RootState>, names: SliceName[]): Partial<RootState> =>
  Object.fromEntries(names.map((name) => [name, state[name]]))
