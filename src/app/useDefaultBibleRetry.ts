import { setBibleDefaults } from '@/features/bible/bibleDefaultsActions'
import { useOnReconnect } from '@/store/shared/hooks/useOnReconnect'
import { useAppStore } from '@/store/shared/storeHooks'

/** A first start without a connection leaves the user without a Bible until this makes up for it. */
export function useDefaultBibleRetry() {
  const store = useAppStore()
  useOnReconnect(() => {
    if (!store.getState().bibles.user.bibleId) void store.dispatch(setBibleDefaults(false))
  })
}
