import { AfterFirstFrame } from '@/components/loading/AfterFirstFrame'
import { GlobalDialog } from '@/components/overlays/GlobalDialog'
import { AppNavigation } from '@/navigation/AppNavigation'

import { BackgroundWork } from './BackgroundWork'
import { useDeepLinks } from './useDeepLinks'
import { useNetworkListener } from './useNetworkListener'
import { useSessionEnd } from './useSessionEnd'

/** What lives as long as the app. The first screen waits only for what it depends on itself. */
export function App() {
  useNetworkListener()
  useSessionEnd()
  useDeepLinks()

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
