import type { QueueCatalogue } from './shared/queuedAction'

/** Where the offline queue finds each thunk that it replays; the README shows a line. */
export const queueCatalogue: QueueCatalogue = {
  createBookmark: async () => (await import('@/features/library/bookmarkActions')).createBookmark,
  updateBookmark: async () => (await import('@/features/library/bookmarkActions')).updateBookmark,
  deleteBookmark: async () => (await import('@/features/library/bookmarkActions')).deleteBookmark,
  createHighlight: async () =>
    (await import('@/features/library/highlightActions')).createHighlight,
  updateHighlight: async () =>
    (await import('@/features/library/highlightActions')).updateHighlight,
  deleteHighlight: async () =>
    (await import('@/features/library/highlightActions')).deleteHighlight,
  createNote: async () => (await import('@/features/library/noteActions')).createNote,
  updateNote: async () => (await import('@/features/library/noteActions')).updateNote,
  deleteNote: async () => (await import('@/features/library/noteActions')).deleteNote,
  updateUser: async () => (await import('@/features/account/userActions')).updateUser,
}
