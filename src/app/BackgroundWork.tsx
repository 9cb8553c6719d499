/*
 * Mounts the work that runs beside the screens. The hooks run inside this one component, so a
 * state change in one of them renders it and its four child components again, but not the screens.
 * The children have state or store subscriptions of their own.
 */
import { useSchedulePlanNotifications } from '@/features/plans/reminders/useSchedulePlanNotifications'
import { LinkProgress } from '@/features/sharing/LinkProgress'
import { ShareSheet } from '@/features/sharing/ShareSheet'

import { InterruptedDownloadsDialog } from './InterruptedDownloadsDialog'
import { OfflineCopies } from './OfflineCopies'
import { useBibleCleanup } from './useBibleCleanup'
import { useDefaultBibleRetry } from './useDefaultBibleRetry'
import { useDownloadQueues } from './useDownloadQueues'
import { useGuestDecision } from './useGuestDecision'
import { useRemindedPlans } from './useRemindedPlans'
import { useSetupNotifications } from './useSetupNotifications'

/** What the app does beside its screens: one hook or component per concern. */
export function BackgroundWork() {
  useSetupNotifications()
  useSchedulePlanNotifications()
  useDefaultBibleRetry()
  useBibleCleanup()
  useGuestDecision()
  useRemindedPlans()
  // Keeps the loaded queue code in state, so its arrival causes one more render here.
  useDownloadQueues()

  return (
    <>
      <OfflineCopies />
      <LinkProgress />
      <ShareSheet />
      <InterruptedDownloadsDialog />
    </>
  )
}
