import { DataRetrievalTypes } from '@/core/appTypes'
import type { PageMeta } from '@/core/loadState'
import type { AnnotationPlace } from '@/core/records/annotation'
import type { ThunkContext } from '@/core/thunkUtils'
import { updateBooksJsonStoredFile } from '@/features/catalogue/jsonCaches'
import { rtkApi } from '@/services/rtkApi'
import { addActionToQueue, mustQueue } from '@/store/shared/queueActions'
import type { RecordId } from '@/store/shared/queuedAction'
import { getUserId } from '@/store/shared/selectors'

// What the operations on bookmarks, highlights and notes have in common.

/** A verse selection names its chapter `chapterStart`. */
export type FromSelection<Annotation> = Omit<Annotation, 'id' | 'chapter'> & {
  chapterStart: number
}

/** The part of a list's action types that tells how the page was asked for. */
export const pageInfix = { INITIAL_PAGE: '', NEXT_PAGE: '_MORE', REFRESH: '_REFRESH' } as const

export const getPage = (retrievalType: DataRetrievalTypes, { currentPage }: PageMeta) =>
  retrievalType === DataRetrievalTypes.NEXT_PAGE ? currentPage + 1 : 1

export const placeOf = ({ id, bibleId, bookId, chapter }: AnnotationPlace) => ({
  id,
  bibleId,
  bookId,
  chapter,
})

/** Asks for the signed-in user. An answer that outlasts the session is not the next user's to see. */
export async function askForUser<Answer>(
  { getState }: ThunkContext,
  request: (userId: number) => Promise<Answer>,
) {
  const userId = getUserId(getState())
  if (userId === undefined) throw new Error('Nobody is signed in')
  const answer = await request(userId)
  if (getUserId(getState()) !== userId) throw new Error('The user has signed out')
  return answer
}

/** Sends a change to a record now, or leaves `call` in the offline queue. */
export async function sendOrQueue(
  context: ThunkContext,
  request: (userId: number) => Promise<unknown>,
  call: Parameters<typeof addActionToQueue>[0] & { filterValue: RecordId },
) {
  if (mustQueue(context.getState(), call.filterValue)) context.dispatch(addActionToQueue(call))
  else await askForUser(context, request)
}

/** Tells of a change those who keep annotations outside the slices. */
export const announceChange =
  (tag: 'Bookmarks' | 'Highlights' | 'Notes') =>
  (_params: unknown, _result: unknown, { dispatch, getState }: ThunkContext) => {
    dispatch(rtkApi.util.invalidateTags([tag]))
    void updateBooksJsonStoredFile(getState)
  }
