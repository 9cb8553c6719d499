import { GlobalDialog } from '@/components/overlays/GlobalDialog'
import { useSchedulePlanNotifications } from '@/features/plans/reminders/useSchedulePlanNotifications'
import { ShareSheet } from '@/features/sharing/ShareSheet'
import { AppNavigation } from '@/navigation/AppNavigation'

import { InterruptedDownloadsDialog } from './InterruptedDownloadsDialog'
import { useChatRestoreId } from './useChatRestoreId'
import { useDeepLinks } from './useDeepLinks'
import { useDefaultBibleRetry } from './useDefaultBibleRetry'
import { useDownloadQueues } from './useDownloadQueues'
import { useLaunchRecord } from './useLaunchRecord'
import { useNetworkListener } from './useNetworkListener'
import { useOfflineCopies } from './useOfflineCopies'
import { useSessionEnd } from './useSessionEnd'
import { useSetupNotifications } from './useSetupNotifications'

/** Everything that lives as long as the app: one hook or component per concern. */
export function App() {
  useNetworkListener()
  useSetupNotifications()
  useSessionEnd()
  useSchedulePlanNotifications()
  useChatRestoreId()
  useDeepLinks()
  useLaunchRecord()
  useDefaultBibleRetry()
  useOfflineCopies()
  useDownloadQueues()

  return (
    <>
      <AppNavigation />
      <ShareSheet />
      <InterruptedDownloadsDialog />
      <GlobalDialog />
    </>
  )
}
