import { Routes } from '@/core/routes'
import { isRecord } from '@/core/utils/isRecord'

/** The few parameters of a route that are reported with its page view and stored with it. */
export function getRouteParameters(route: {
  name: string
  params?: object
}): Record<string, unknown> {
  const params: Record<string, unknown> = { ...route.params }
  const ofRecord = (record: unknown) => ({
    id: isRecord(record) ? record.id : undefined,
    isNew: params.isNew,
  })

  switch (route.name) {
    case Routes.PLAN_DETAILS:
      return { planId: params.planId }
    case Routes.CHAPTER_DETAIL:
      return { title: params.title, verse: params.verse || undefined }
    case Routes.PLAN_EDIT:
      return { id: params.planId, isNew: params.isNew }
    case Routes.PLAYLIST_DETAILS:
    case Routes.PLAYLIST_EDIT:
      return { id: params.playlistId, isNew: params.isNew }
    case Routes.PLAN_PLAYLIST_READER:
      return { readerMode: params.readerMode }
    case Routes.NOTES_DETAILS:
      return { id: params.noteId }
    case Routes.CHAPTER_DETAIL_NOTE_EDIT:
    case Routes.NOTE_EDIT:
      return ofRecord(params.note)
    default:
      return {}
  }
}
