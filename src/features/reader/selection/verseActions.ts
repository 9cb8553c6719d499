import { showUnreportedFailure } from '@/components/failures/showUnreportedFailure'
import { ShareTypes } from '@/core/appTypes'
import { navigate } from '@/core/navigationRef'
import type {
  AnnotationKind,
  WireBookmark,
  WireHighlight,
  WireNote,
} from '@/core/records/annotation'
import { Routes } from '@/core/routes'
import { createTempId } from '@/core/temporaryIds'
import type { AppThunk } from '@/core/thunkUtils'
import { getBibleLocationDescription } from '@/core/utils/getBibleLocationDescription'
import { changeJXRToESV } from '@/core/utils/versionCodes'
import { writeAnnotation } from '@/features/annotations/writeAnnotation'
import { share } from '@/features/sharing/share'

import { getAnnotationTitle } from '../getAnnotationTitle'
import { findBookmarks, findNote, type VerseSelection } from './verseSelection'

/** Tells the user about a failed write, which has been undone in the chapter. */
const writeReported =
  <Kind extends AnnotationKind>(
    selection: VerseSelection,
    ...write: Parameters<typeof writeAnnotation<Kind>>
  ): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const outcome = await dispatch(writeAnnotation(...write))
    if (!outcome.ok) {
      showUnreportedFailure(outcome.error, getAnnotationTitle(write[0], selection))
    }
  }

const newRecord = ({ chapterStart, ...fields }: VerseSelection) => ({
  ...fields,
  id: createTempId(),
  chapter: chapterStart,
})

export const toggleBookmark =
  (selection: VerseSelection, bookmarks: WireBookmark[]): AppThunk<void> =>
  (dispatch) => {
    const marked = findBookmarks(bookmarks, selection)
    const change = marked.length > 0 ? 'DELETE' : 'CREATE'
    const unmarked = { ...newRecord(selection), verse: selection.verseStart }
    for (const bookmark of change === 'DELETE' ? marked : [unmarked]) {
      void dispatch(writeReported(selection, 'bookmarks', change, bookmark))
    }
  }

export function highlightVerses(selection: VerseSelection, highlightedColor: string) {
  const highlight = {
    ...newRecord(selection),
    highlightStart: 1,
    highlightedWords: selection.verseText.split(' ').length,
    highlightedColor,
  }
  return writeReported(selection, 'highlights', 'CREATE', highlight)
}

export const removeHighlight = (selection: VerseSelection, highlight: WireHighlight) =>
  writeReported(selection, 'highlights', 'DELETE', highlight)

/** Opens the editor with the selection's note, or with a new one. */
export function openNote(selection: VerseSelection, notes: WireNote[]) {
  const note = findNote(notes, selection)
  if (note) return navigate(Routes.CHAPTER_DETAIL_NOTE_EDIT, { noteId: note.id, note })

  const version = changeJXRToESV(selection.bibleId.slice(3))
  const title = `${getBibleLocationDescription(selection)} • ${version}`
  navigate(Routes.CHAPTER_DETAIL_NOTE_EDIT, {
    isNew: true,
    noteId: createTempId(),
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
