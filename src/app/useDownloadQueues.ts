import { useEffect, useState } from 'react'

import { log } from '@/core/utils/log'
import { useAppSelector, useAppStore } from '@/store/shared/storeHooks'

/** Fetches the code of the download queues when they get their first item, and keeps it running. */
export function useDownloadQueues() {
  const store = useAppStore()
  const [run, setRun] = useState<(app: typeof store) => () => void>()
  const isDue = useAppSelector(
    ({ downloads, audioDownloads, network }) =>
      network.isConnected && downloads.queue.length + audioDownloads.audioQueue.length > 0,
  )

  useEffect(() => {
    if (!isDue) return
    import('@/features/downloads/queues/runDownloads').then(
      ({ runDownloads }) => setRun(() => runDownloads),
      (error: unknown) => log('Download queues not loaded', error),
    )
  }, [isDue])

  useEffect(() => run?.(store), [run, store])
}
