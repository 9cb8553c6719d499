import { checkTempId } from '@/core/temporaryIds'
import type { AppThunk, Outcome } from '@/core/thunkUtils'

export type RecordId = string | number

/**
 * The thunks that can wait in the offline queue, by name, each with the type of its argument. A
 * feature adds its own through `declare module '@/store/shared/queuedAction'`; see the README.
 */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type -- the features fill it
export interface QueuedCalls {}

/** A call that waits for a connection. */
export interface QueuedAction<Name = string, Argument = unknown, Other = string> {
  action: Name
  args: readonly [Argument]
  /** The id of the record that the call is about; for a create, its temporary id. */
  filterValue: RecordId
  /** Queued calls for the same record that this one supersedes. */
  filterActions?: readonly Other[]
  /** The queued create into which this update is merged. */
  swapAction?: Other
  /** In flight, so no later call can change or cancel it. */
  sending?: boolean
  /** A create that has been sent, so no later call can change or cancel it either. */
  mayBeStored?: boolean
}

type LoadThunk<Argument, Result> = () => Promise<
  (argument: Argument) => AppThunk<Promise<Outcome<Result>>>
>

/**
 * A loader for every declared call. A create must return the id that the service gave its record.
 */
export type QueueCatalogue = {
  [Name in keyof QueuedCalls]: LoadThunk<
    QueuedCalls[Name],
    Name extends `create${string}` ? { id: RecordId } : unknown
  >
}

/** A catalogue as the replay sees it: names and arguments come out of storage. */
export type ThunkLoaders = Partial<Record<string, LoadThunk<never, unknown>>>

/** The temporary id that a record is about, if it is about one. */
export const getTempId = ({ filterValue }: QueuedAction) =>
  typeof filterValue === 'string' && checkTempId(filterValue) ? filterValue : undefined

/** The other calls about a record with a temporary id follow its create. */
export const isCreate = (record: QueuedAction) =>
  getTempId(record) !== undefined && !record.swapAction && !record.filterActions
