import { action } from '@/core/actions'
import type { DeletionMark, WireBookmark, WireHighlight, WireNote } from '@/core/records/annotation'
import { checkTempId } from '@/core/temporaryIds'
import type { AppThunk } from '@/core/thunkUtils'
import { rtkApi } from '@/services/rtkApi'
import { whenStored } from '@/services/storedIds'
import { getUserId } from '@/store/shared/selectors'

import { isInChapter } from './annotationLists'

type Annotation = WireBookmark | WireHighlight | WireNote

const firstVerseOf = (record: Annotation) => ('verse' in record ? record.verse : record.verseStart)

function hides(mark: DeletionMark, record: Annotation) {
  if (!isInChapter(record, mark)) return false
  if (checkTempId(record.id)) return record.id === mark.tempId
  // The chapter's list can contain the stored record before the create has returned its id.
  return mark.id === null ? firstVerseOf(record) === mark.verse : record.id === mark.id
}

export const isMarkedForDeletion = (record: Annotation, marks: DeletionMark[] = []) =>
  marks.some((mark) => hides(mark, record))

/**
 * Hides a record that the service has yet to give an id, and deletes it once it has one, wherever
 * the user is by then.
 */
export const deleteOnceStored =
  (kind: 'BOOKMARK' | 'HIGHLIGHT', record: WireBookmark | WireHighlight): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const userId = getUserId(getState())
    if (userId === undefined || !checkTempId(record.id)) return
    const { id: tempId, bibleId, bookId, chapter } = record
    const mark = { tempId, bibleId, bookId, chapter, verse: firstVerseOf(record), id: null }
    dispatch(action(`TEMP_${kind}_ADD_VERSE`, mark))

    const id = await whenStored(tempId)
    if (id !== undefined && getUserId(getState()) === userId) {
      dispatch(action(`TEMP_${kind}_UPDATE_VERSE`, { tempId, id }))
      const { deleteBookmark, deleteHighlight } = rtkApi.endpoints
      const { error } = await (kind === 'BOOKMARK'
        ? dispatch(deleteBookmark.initiate({ userId, bookmarkId: id }))
        : dispatch(deleteHighlight.initiate({ userId, highlightId: id })))
      if (!error) return
    }
    // Either it was never stored, or it still is: there is nothing to hide.
    dispatch(action(`TEMP_${kind}_REMOVE_VERSE`, { tempId }))
  }

export const tempBookmarkClearVersesAction = () => action('TEMP_BOOKMARK_DELETE_ALL')

export const tempHighlightClearVersesAction = () => action('TEMP_HIGHLIGHT_DELETE_ALL')
