import type { RootState } from '@/store/rootState'

import { useAppSelector } from '../storeHooks'

/** One record of a list in the store; changes to the list's other records cause no re-render. */
export function useGetItemByIndex<Item extends { id: unknown }>(
  id: Item['id'] | undefined,
  selector: (state: RootState) => readonly Item[],
) {
  return useAppSelector((state) => selector(state).find((item) => item.id === id))
}
