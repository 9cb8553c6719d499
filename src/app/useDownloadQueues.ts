import { useEffect, useState } from 'react'

import { loadCode } from '@/core/utils/loadCode'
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
    if (!isDue || run) return
    return loadCode(
      () => import('@/features/downloads/queues/runDownloads'),
      ({ runDownloads }) => setRun(() => runDownloads),
    )
  }, [isDue, run])

  useEffect(() => run?.(store), [run, store])
}
