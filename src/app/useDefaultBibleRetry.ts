import { useEffect, useEffectEvent } from 'react'

import { DEFAULT_RETRY_DURATION } from '@/core/loadState'
import { setBibleDefaults } from '@/features/bible/bibleDefaultsActions'
import { useOnRetry } from '@/store/shared/hooks/useOnRetry'
import { getHasConnection } from '@/store/shared/selectors'
import { useAppSelector, useAppStore } from '@/store/shared/storeHooks'

/**
 * If the request for the default Bibles fails, a new user has no Bible, and one who has changed the
 * language keeps the old one. This asks again until it succeeds, each time after twice as long, since the
 * service may be down for everybody.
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
