/*
 * Shows the dialog for a completed day. The title is built once and used both as the dialog's
 * label and as the heading in its body, which also brings its own buttons.
 */
import { show } from '@/core/dialog'
import { navigationRef } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import { capitalize } from '@/core/utils/text'
import { getLocale, translateText } from '@/i18n/translate'

import type { CompletedDay } from './completionActions'
import { PlanDetailDialogChildren } from './PlanDetailDialogChildren'

function closeReader() {
  // The reader may be gone by the time ok is pressed, and going back would then close another
  // screen.
  if (navigationRef.getCurrentRoute()?.name === Routes.PLAN_PLAYLIST_READER) navigationRef.goBack()
}

function getTitle({ number, isPlanComplete }: CompletedDay) {
  // The day that completes the plan gets the plan's title, without its number.
  if (isPlanComplete) return translateText('planComplete')
  const complete = translateText('complete')
  // Only English titles have a capital on every word.
  const shownComplete = getLocale().startsWith('en') ? capitalize(complete) : complete
  return `${translateText('dayNumber', { number })} ${shownComplete}!`
}

export function showCompletedDay(day: CompletedDay) {
  const title = getTitle(day)
  show({
    noActions: true,
    label: title,
    children: <PlanDetailDialogChildren {...day} title={title} onOkPress={closeReader} />,
  })
}
