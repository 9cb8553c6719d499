import { useEffect, useRef } from 'react'

import type { RootState } from '@/store/rootState'

import { useAppSelector } from '../storeHooks'

/** Calls back each time the flag `field` of the selected load state turns from true to false. */
export function useLoadingToLoadedState<Field extends string>(
  callback: () => void,
  field: Field,
  selector: (
    state: RootState,
  ) => (Record<NoInfer<Field>, boolean> & { error?: unknown }) | undefined,
  requireNoError = false,
) {
  const isBusy = useAppSelector((state) => Boolean(selector(state)?.[field]))
  const hasError = useAppSelector((state) => Boolean(selector(state)?.error ?? true))
  const wasBusy = useRef(isBusy)

  useEffect(() => {
    const hasEnded = wasBusy.current && !isBusy
    wasBusy.current = isBusy
    if (hasEnded && !(requireNoError && hasError)) callback()
  })
}
