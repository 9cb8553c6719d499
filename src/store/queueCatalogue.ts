/*
 * Maps the name of a queued action to a function that loads the matching thunk. The feature
 * modules are imported on demand, so loading the catalogue does not load them, and the caller must
 * await the thunk before it can dispatch it.
 */
import type { QueueCatalogue } from './shared/queuedAction'

/** Where the offline queue finds each thunk that it replays; the README shows an entry. */
export const queueCatalogue: QueueCatalogue = {
  // The import runs when the entry is called. A module is evaluated once, so the three bookmark
  // entries share one instance, and a failed import rejects the promise that the caller awaits.
  createBookmark: async () =>
    (await import('@/features/annotations/bookmarks/bookmarkActions')).createBookmark,
  updateBookmark: async () =>
    (await import('@/features/annotations/bookmarks/bookmarkActions')).updateBookmark,
  deleteBookmark: async () =>
    (await import('@/features/annotations/bookmarks/bookmarkActions')).deleteBookmark,
  createHighlight: async () =>
    (await import('@/features/annotations/highlights/highlightActions')).createHighlight,
  updateHighlight: async () =>
    (await import('@/features/annotations/highlights/highlightActions')).updateHighlight,
  deleteHighlight: async () =>
    (await import('@/features/annotations/highlights/highlightActions')).deleteHighlight,
  createNote: async () => (await import('@/features/annotations/notes/noteActions')).createNote,
  // The one entry whose thunk has another name than its key: a replayed note update goes through
  // `resendNoteUpdate`, not through an `updateNote`.
  updateNote: async () =>
    (await import('@/features/annotations/notes/noteActions')).resendNoteUpdate,
  deleteNote: async () => (await import('@/features/annotations/notes/noteActions')).deleteNote,
  deletePlaylist: async () => (await import('@/features/playlists/playlistActions')).deletePlaylist,
  updatePlaylist: async () => (await import('@/features/playlists/playlistActions')).updatePlaylist,
  deletePlan: async () => (await import('@/features/plans/planActions')).deletePlan,
  updatePlan: async () => (await import('@/features/plans/planActions')).updatePlan,
  updatePlanDay: async () => (await import('@/features/plans/planDayActions')).updatePlanDay,
  startPlan: async () => (await import('@/features/plans/planStartActions')).startPlan,
  completePlanItem: async () =>
    (await import('@/features/plans/completion/completionActions')).completePlanItem,
  completePlanDay: async () =>
    (await import('@/features/plans/completion/completionActions')).completePlanDay,
  updateUser: async () => (await import('@/features/session/userActions')).updateUser,
}
