import { action, type Action } from '@/core/actions'
import { ignoreMissing } from '@/core/failure'
import type { AnnotationId } from '@/core/records/annotation'
import { checkTempId, createTempId } from '@/core/temporaryIds'
import { createThunk } from '@/core/thunkUtils'
import type { Api } from '@/services/api'
import type { CreateOptions } from '@/services/api/annotationFunctions'
import { addActionToQueue, mustQueue } from '@/store/shared/queueActions'
import type { QueuedCalls } from '@/store/shared/queuedAction'
import { requireUserId } from '@/store/shared/selectors'

import { findStored } from './findStored'
import { isSameRecord } from './isSameRecord'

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

export interface CreateDetails extends CreateOptions {
  /** The id by which the screens know the record until the service has given one. */
  tempId?: AnnotationId
  /** An earlier attempt has lost its response. */
  mayBeStored?: boolean
}

const listName = { Bookmark: 'bookmarks', Highlight: 'highlights', Note: 'notes' } as const

export const makeCreateThunk = <Params extends Draft, Entry extends Annotation>(
  kind: Kind,
  write: Write<Params, Entry, Entry> & {
    /** The record that the lists show until the service has stored it. */
    toRecord: (draft: Params, tempId: AnnotationId) => Entry
  },
) =>
  createThunk({
    async onStart(params: Params & CreateDetails, { api, dispatch, getState }): Promise<Entry> {
      const { asQuery, mayBeStored, tempId = createTempId(), ...fields } = params
      const draft = fields as Params
      const record = write.toRecord(draft, tempId)
      const name = `delete${kind}`
      const deletion = getState().queue.actions.find(
        ({ action, filterValue, args: [deleted] }) =>
          action === name &&
          checkTempId(filterValue) &&
          isSameRecord(deleted as Annotation, record),
      )
      if (deletion) {
        // The deleted record is still on its way to the service, so it can stay.
        const { filterValue } = deletion
        dispatch(action('DROP_QUEUED_ACTIONS', { filterValue, name }))
        return { ...record, id: filterValue }
      }
      if (mustQueue(getState())) {
        const call = { action: `create${kind}`, args: [draft], filterValue: tempId } as const
        dispatch(addActionToQueue(call))
        return record
      }
      if (mayBeStored) {
        const stored = await dispatch(findStored(listName[kind], record))
        if (!stored.ok) throw Object.assign(new Error(), stored.error)
        if (stored.result) return { ...record, id: stored.result.id }
      }
      return write.send(api, requireUserId(getState()), draft, { asQuery })
    },
    actions: [
      () => action(`${actionPrefix[kind]}_CREATE_START`),
      (record) => write.succeeded(record),
      (error) => action(`${actionPrefix[kind]}_CREATE_FAILED`, { error }),
    ],
  })

/**
 * An update is merged into the queued create, or replaces an earlier update. A deletion cancels every
 * queued call for its record.
 */
const queueRules = (kind: Kind) =>
  ({
    UPDATE: {
      action: `update${kind}`,
      swapAction: `create${kind}`,
      filterActions: [`update${kind}`],
    },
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
  })
