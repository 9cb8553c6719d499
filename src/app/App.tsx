import { AfterFirstFrame } from '@/components/loading/AfterFirstFrame'
import { GlobalDialog } from '@/components/overlays/GlobalDialog'
import { AppNavigation } from '@/navigation/AppNavigation'

import { BackgroundWork } from './BackgroundWork'
import { useChatRestoreId } from './useChatRestoreId'
import { useDeepLinks } from './useDeepLinks'
import { useLaunchRecord } from './useLaunchRecord'
import { useNetworkListener } from './useNetworkListener'
import { useSessionEnd } from './useSessionEnd'

/** What lives as long as the app. Whatever can wait for the first frame is in `BackgroundWork`. */
export function App() {
  useNetworkListener()
  useSessionEnd()
  useChatRestoreId()
  useDeepLinks()
  useLaunchRecord()

  return (
    <>
      <AppNavigation />
      <GlobalDialog />
      <AfterFirstFrame>
        <BackgroundWork />
      </AfterFirstFrame>
    </>
  )
}
