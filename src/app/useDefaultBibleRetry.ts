import { useEffect, useEffectEvent } from 'react'

import { DEFAULT_RETRY_DURATION } from '@/core/loadState'
import { setBibleDefaults } from '@/features/bible/bibleDefaultsActions'
import { useOnRetry } from '@/store/shared/hooks/useOnRetry'
import { getHasConnection } from '@/store/shared/selectors'
import { useAppSelector, useAppStore } from '@/store/shared/storeHooks'

/**
 * Requests the default Bibles again until that succeeds. Without them a new user has no Bible, and one who
 * has changed the language keeps the old one. Each wait is twice as long as the last, to spare a service
 * that is down.
 */
export function useDefaultBibleRetry() {
  const { dispatch, getState } = useAppStore()
  const isMissing = useAppSelector((state) => {
    const { bibleId, isDefaultDue } = state.bibles.user
    return (!bibleId || isDefaultDue) && getHasConnection(state)
  })

  function load() {
    const { loading } = getState().films.defaultsState
    if (isMissing && !loading) void dispatch(setBibleDefaults(false))
  }
  useOnRetry(load)

  const loadNow = useEffectEvent(load)
  useEffect(() => {
    if (!isMissing) return
    let timer: ReturnType<typeof setTimeout>
    function loadAfter(delay: number) {
      timer = setTimeout(() => {
        loadNow()
        loadAfter(2 * delay)
      }, delay)
    }
    loadAfter(DEFAULT_RETRY_DURATION)
    return () => clearTimeout(timer)
  }, [isMissing])
}
