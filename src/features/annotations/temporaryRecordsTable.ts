import type { AnnotationId } from '@/core/records/annotation'
import { createReducer } from '@/core/reducerUtils'
import { checkTempId } from '@/core/temporaryIds'

type Holder<List extends string> = Record<List, { id: AnnotationId }[]>

/** A record made offline leaves its list once the replay has put the service's record there. */
export const temporaryRecordsTable = <List extends string>(list: List) =>
  createReducer<Holder<List>>({
    QUEUED_ACTION_DONE(slice, { tempId }) {
      if (tempId) slice[list] = slice[list].filter(({ id }) => id !== tempId)
    },
    EXECUTE_QUEUE_SUCCESS(slice) {
      slice[list] = slice[list].filter(({ id }) => !checkTempId(id))
    },
  })
