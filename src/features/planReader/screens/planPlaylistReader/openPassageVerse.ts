import type { PlaylistItem } from '@/core/records/playlist'
import type { AppThunk } from '@/core/thunkUtils'
import { audioPlayer } from '@/features/player/audioPlayer'
import { getIsChapterInReach } from '@/features/player/chapter/getUpcomingChapter'
import { INTO_THE_VERSE } from '@/features/player/chapter/verseActions'
import { openVerse } from '@/features/player/navigation/readerNavigation'
import { skipToTrack } from '@/features/player/playlist/playlistAudioActions'
import { showNoConnectionDialog } from '@/store/shared/hooks/useNoConnectionCallback'

import { getVerseStart } from './getVerseAt'

/**
 * Opens the verse in its chapter, and plays that from there. If the chapter is not available, the
 * passage's own recording moves to the verse instead.
 */
export const openPassageVerse =
  (item: PlaylistItem, verse: number): AppThunk =>
  (dispatch, getState) => {
    const bibleId = item.bibleId || item.metadata.bibleId
    const place = { bibleId, bookId: item.bookId, chapter: item.chapterStart }
    if (getIsChapterInReach(getState(), place)) return dispatch(openVerse({ ...place, verse }))
    const start = getVerseStart(item, verse)
    const isQueued = audioPlayer.getQueue().some(({ id }) => id === item.id)
    if (start === undefined || !isQueued) return showNoConnectionDialog()
    void dispatch(skipToTrack({ trackId: item.id, elapsedTime: start + INTO_THE_VERSE }))
  }
