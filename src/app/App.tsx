/*
 * Starts the app-wide listeners and renders navigation, the dialog and the retry handling side by
 * side. The hooks sit here, above navigation, so they stay mounted while screens come and go.
 */
import { AfterFirstFrame } from '@/components/loading/AfterFirstFrame'
import { lazyPart } from '@/components/loading/lazyPart'
import { GlobalDialog } from '@/components/overlays/GlobalDialog'
import { AppNavigation } from '@/navigation/AppNavigation'

import { RetryOnReturn } from './RetryOnReturn'
import { useChatRestoreId } from './useChatRestoreId'
import { useDeepLinks } from './useDeepLinks'
import { useLaunchRecord } from './useLaunchRecord'
import { useNetworkListener } from './useNetworkListener'
import { useSessionEnd } from './useSessionEnd'

/**
 * Loaded through a dynamic import and rendered inside `AfterFirstFrame`, which keeps its code out
 * of the first render.
 */
const BackgroundWork = lazyPart(() => import('./BackgroundWork'), 'BackgroundWork')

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
      <RetryOnReturn />
      <AfterFirstFrame>
        <BackgroundWork />
      </AfterFirstFrame>
    </>
  )
}
