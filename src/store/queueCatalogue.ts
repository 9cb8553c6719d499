import type { QueueCatalogue } from './shared/queuedAction'

/** Where the offline queue finds each thunk that it replays; the README shows a line. */
export const queueCatalogue: QueueCatalogue = {}
