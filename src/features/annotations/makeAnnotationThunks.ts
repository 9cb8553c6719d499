import { action, type Action } from '@/core/actions'
import { ignoreMissing } from '@/core/failure'
import type { WireAnnotation } from '@/core/records/annotation'
import { createTempId } from '@/core/temporaryIds'
import { createThunk, type ThunkContext } from '@/core/thunkUtils'
import type { Api } from '@/services/api'
import type { CreateOptions } from '@/services/api/annotationFunctions'
import { updateBooksJsonStoredFile } from '@/store/shared/jsonCaches'
import { addActionToQueue, mustQueue } from '@/store/shared/queueActions'
import type { QueuedCalls } from '@/store/shared/queuedAction'
import { requireUserId } from '@/store/shared/selectors'

// Creates the thunks that send bookmarks, highlights and notes, or add them to the offline queue.

/** A verse selection names its chapter `chapterStart`. */
export type FromSelection<Annotation> = Omit<Annotation, 'id' | 'chapter'> & {
  chapterStart: number
}

const actionPrefix = { Bookmark: 'BOOKMARK', Highlight: 'HIGHLIGHT', Note: 'NOTE' } as const

type Kind = keyof typeof actionPrefix
type Draft = QueuedCalls[`create${Kind}`]
type Annotation = QueuedCalls[`update${Kind}`]

interface Write<Params, Entry, Result = unknown> {
  send: (api: Api, userId: number, params: Params, options?: CreateOptions) => Promise<Result>
  succeeded: (record: Entry) => Action
}

/** The cached books contain their chapters' annotations, so their file changes too. */
const saveBooks = (_params: unknown, _result: unknown, { getState }: ThunkContext) =>
  updateBooksJsonStoredFile(getState)

export const makeCreateThunk = <Params extends Draft, Entry extends WireAnnotation>(
  kind: Kind,
  write: Write<Params, Entry, Entry> & {
    /** The optimistic record shown in the lists while its create is queued. */
    toQueued: (draft: Params, tempId: string) => Entry
  },
) =>
  createThunk({
    async onStart(params: Params & CreateOptions, { api, dispatch, getState }): Promise<Entry> {
      const { asQuery, ...fields } = params
      const draft = fields as Params
      if (!mustQueue(getState()))
        return write.send(api, requireUserId(getState()), draft, { asQuery })
      const id = createTempId()
      dispatch(addActionToQueue({ action: `create${kind}`, args: [draft], filterValue: id }))
      return write.toQueued(draft, id)
    },
    actions: [
      () => action(`${actionPrefix[kind]}_CREATE_START`),
      (record) => write.succeeded(record),
      (error) => action(`${actionPrefix[kind]}_CREATE_FAILED`, { error }),
    ],
    onSuccess: saveBooks,
  })

/**
 * An update is merged into the queued create; a deletion cancels every queued call for its record.
 */
const queueRules = (kind: Kind) =>
  ({
    UPDATE: { action: `update${kind}`, swapAction: `create${kind}` },
    DELETE: { action: `delete${kind}`, filterActions: [`create${kind}`, `update${kind}`] },
  }) as const

export const makeChangeThunk = <Entry extends Annotation>(
  kind: Kind,
  change: 'UPDATE' | 'DELETE',
  write: Write<Entry, Entry>,
) =>
  createThunk({
    async onStart(record: Entry, { api, dispatch, getState }) {
      const filterValue = record.id
      if (mustQueue(getState(), filterValue)) {
        dispatch(addActionToQueue({ ...queueRules(kind)[change], args: [record], filterValue }))
      } else {
        const sending = write.send(api, requireUserId(getState()), record)
        await (change === 'DELETE' ? sending.catch(ignoreMissing) : sending)
      }
    },
    actions: [
      ({ id }) => action(`${actionPrefix[kind]}_${change}_START`, { id }),
      (_, record) => write.succeeded(record),
      (error, { id }) => action(`${actionPrefix[kind]}_${change}_FAILED`, { id, error }),
    ],
    onSuccess: saveBooks,
  })
