import { setBibleDefaults } from '@/features/bible/bibleDefaultsActions'
import { useOnReconnect } from '@/store/shared/hooks/useOnReconnect'
import { useAppStore } from '@/store/shared/storeHooks'

/**
 * A first launch while offline leaves the user without a Bible; this fetches one on reconnecting.
 */
export function useDefaultBibleRetry() {
  const store = useAppStore()
  useOnReconnect(() => {
    if (!store.getState().bibles.user.bibleId) void store.dispatch(setBibleDefaults(false))
  })
}
