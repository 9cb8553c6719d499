import { PlanPlaylistReaderTypes } from '@/core/appTypes'
import type { LastRoute } from '@/core/lastRoute'
import { navigate, navigateOrReturn, openTab } from '@/core/navigationRef'
import { Routes } from '@/core/routes'

/** Reopens only a plan or a reader. After any other route, the tabs stay on their first screen. */
export function reopenRoute({ current, params }: LastRoute) {
  const { planId, title, verse } = params
  if (current === Routes.PLAN_DETAILS) {
    if (typeof planId !== 'string' && typeof planId !== 'number') return
    openTab(Routes.TABS_LIBRARY, current, { planId: String(planId) })
  } else if (current === Routes.CHAPTER_DETAIL) {
    // A link may have opened the reader already.
    navigateOrReturn(current, {
      title: typeof title === 'string' ? title : undefined,
      verse: Number(verse) || undefined,
    })
  } else if (current === Routes.PLAN_PLAYLIST_READER) {
    const readerMode = Object.values(PlanPlaylistReaderTypes).find(
      (mode) => mode === params.readerMode,
    )
    navigate(current, { readerMode })
  }
}
