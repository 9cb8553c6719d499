import type { ChapterPlace } from '@/core/records/bible'
import { getIsChapterDownloaded } from '@/features/downloads/downloadSelectors'
import { useNavigateToVerse } from '@/features/player/navigation/useNavigateToVerse'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { showNoConnectionDialog } from '@/store/shared/hooks/useNoConnectionCallback'
import { useAppStore } from '@/store/shared/storeHooks'

/** Opens the reader at an annotation's verse, if its chapter can be had. */
export function useOpenAnnotation() {
  const store = useAppStore()
  const { isConnected } = useHasConnection()
  const navigateToVerse = useNavigateToVerse()

  return ({ bibleId, bookId, chapter }: ChapterPlace, verse: number) => {
    const place = { bibleId, bookId, chapter: chapter || 1 }
    if (isConnected || getIsChapterDownloaded(store.getState(), place)) {
      navigateToVerse({ ...place, verse: verse || 1 })
    } else {
      showNoConnectionDialog()
    }
  }
}
