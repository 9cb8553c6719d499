import { useEffect, useRef } from 'react'

import { appState } from '@/platform/appState/appState'
import type { AppStatus } from '@/platform/appState/types'

interface Callbacks {
  onBackground?: (status: AppStatus) => void
  onActive?: (status: AppStatus) => void
}

/** Calls back when the app goes to the background and when it returns to the foreground. */
export function useAppState({ onBackground, onActive }: Callbacks) {
  const previous = useRef(appState.current())

  useEffect(
    () =>
      appState.subscribe((status) => {
        if (status === previous.current) return
        previous.current = status
        if (status === 'background') onBackground?.(status)
        if (status === 'active') onActive?.(status)
      }),
    [onBackground, onActive],
  )
}
