import { showUnreportedFailure } from '@/components/showUnreportedFailure'
import { ShareTypes } from '@/core/appTypes'
import { navigate } from '@/core/navigationRef'
import type { WireBookmark, WireHighlight, WireNote } from '@/core/records/annotation'
import { Routes } from '@/core/routes'
import { checkTempId } from '@/core/temporaryIds'
import type { AppThunk } from '@/core/thunkUtils'
import { getBibleLocationDescription } from '@/core/utils/getBibleLocationDescription'
import { changeJXRToESV } from '@/core/utils/versionCodes'
import { deleteOnceStored } from '@/features/annotations/deletionMarks'
import { share } from '@/features/sharing/share'
import { rtkApi } from '@/services/rtkApi'
import { toQueryFailure } from '@/services/serviceBaseQuery'
import { whenStored } from '@/services/storedIds'

import { getMatchingAnnotation, type VerseSelection } from './verseSelection'

const { addBookmark, deleteBookmark, addHighlight, deleteHighlight } = rtkApi.endpoints

/** A failed write is rolled back in the chapter's list, so the user has to be told. */
function reportFailure({ error }: { error?: Parameters<typeof toQueryFailure>[0] }) {
  if (error) showUnreportedFailure(toQueryFailure(error))
}

const chapterOf = ({ bibleId, bookId, chapterStart }: VerseSelection) => ({
  bibleId,
  bookId,
  chapter: chapterStart,
})

export const toggleBookmark =
  (userId: number, selection: VerseSelection, bookmarks: WireBookmark[]): AppThunk =>
  (dispatch) => {
    const match = getMatchingAnnotation(bookmarks, selection)
    if (!match) {
      const bookmark = { ...selection, chapter: selection.chapterStart }
      void dispatch(addBookmark.initiate({ userId, bookmark })).then(reportFailure)
    } else if (checkTempId(match.id)) {
      void dispatch(deleteOnceStored('BOOKMARK', match))
    } else {
      const bookmarkId = match.id
      void dispatch(deleteBookmark.initiate({ userId, bookmarkId, ...chapterOf(selection) })).then(
        reportFailure,
      )
    }
  }

export const highlightVerses =
  (userId: number, selection: VerseSelection, highlightedColor: string): AppThunk =>
  (dispatch) => {
    const { bibleId, bookId, bookName, chapterStart, verseStart, verseEnd, verseText } = selection
    const highlight = {
      bibleId,
      bookId,
      bookName,
      chapter: chapterStart,
      verseStart,
      verseEnd,
      verseText,
      highlightStart: 1,
      highlightedWords: verseText.split(' ').length,
      highlightedColor,
    }
    void dispatch(addHighlight.initiate({ userId, highlight })).then(reportFailure)
  }

export const removeHighlight =
  (userId: number, selection: VerseSelection, highlight: WireHighlight): AppThunk =>
  (dispatch) => {
    const highlightId = highlight.id
    if (checkTempId(highlightId)) void dispatch(deleteOnceStored('HIGHLIGHT', highlight))
    else
      void dispatch(
        deleteHighlight.initiate({ userId, highlightId, ...chapterOf(selection) }),
      ).then(reportFailure)
  }

/** Opens the editor with the selection's note, or with a new one. */
export async function openNote(selection: VerseSelection, notes: WireNote[]) {
  const match = getMatchingAnnotation(notes, selection)
  const noteId = match && (await whenStored(match.id))
  if (match && noteId !== undefined) {
    return navigate(Routes.CHAPTER_DETAIL_NOTE_EDIT, { noteId, note: { ...match, id: noteId } })
  }

  const version = changeJXRToESV(selection.bibleId.slice(3))
  const title = `${getBibleLocationDescription(selection)} • ${version}`
  navigate(Routes.CHAPTER_DETAIL_NOTE_EDIT, {
    isNew: true,
    note: { title, notes: '', ...selection },
  })
}

/** Shares the selected verses with their text; without any, the chapter. */
export function shareVerses(selection: VerseSelection) {
  const { bibleId, bookId, bookName, chapterStart, verseStart, verseEnd, verseText } = selection
  const title = `${bookName} ${chapterStart}`
  const range = verseStart === verseEnd ? `${verseStart}` : `${verseStart}-${verseEnd}`

  return share({
    type: ShareTypes.CHAPTER,
    id: verseText ? range : title,
    title: verseText ? `${title}:${range}\n\n${verseText}` : title,
    metadata: { params: { bibleId, bookId, chapter: chapterStart, title, verse: verseStart } },
  })
}
