import type { ReactNode } from 'react'

import { FileSetTypes, ListItemTypes } from '@/core/appTypes'
import type { CandidateItem } from '@/core/records/playlist'
import { getBibleLocationDescription } from '@/core/utils/getBibleLocationDescription'
import { getFilesetType } from '@/core/utils/getFilesetType'
import { hasItemAudio } from '@/core/utils/hasItemAudio'
import { translateText } from '@/i18n/translate'

export type PlaylistItemRow = ReturnType<typeof getMappedPlaylistItems>[number]

interface Options {
  items: readonly CandidateItem[]
  /**
   * The items of a translated or unsaved playlist, shown instead. Each is replaced by its stored
   * counterpart if it has one.
   */
  temporaryItems?: readonly CandidateItem[] | null
  /** The control at the end of a row; not called for text-only items. */
  renderActionItem?: (item: CandidateItem, isCurrentTrack: boolean) => ReactNode
  /** Whether the player is on this playlist. */
  isCurrentPlaylist?: boolean
  currentPlaylistItemId?: string | number | null
  isConnected?: boolean
}

const IDENTITY = [
  'filesetId',
  'bookId',
  'chapterStart',
  'chapterEnd',
  'verseStart',
  'verseEnd',
] as const

function getShownItems({ items, temporaryItems }: Options) {
  if (!temporaryItems?.length) return items
  const untaken = new Set(items)
  return temporaryItems.map((temporary) => {
    const twin = [...untaken].find((item) => IDENTITY.every((key) => item[key] === temporary[key]))
    if (twin) untaken.delete(twin)
    return twin ?? temporary
  })
}

export function getMappedPlaylistItems(options: Options) {
  const { renderActionItem, isCurrentPlaylist, currentPlaylistItemId, isConnected = true } = options
  const currentId = isCurrentPlaylist ? currentPlaylistItemId?.toString() : undefined

  return getShownItems(options).map((item, index) => {
    const { id, filesetId = '', metadata } = item
    const kind = getFilesetType(filesetId.slice(6))
    const isVideo = kind === FileSetTypes.VIDEO_STREAM
    const hasAudio = hasItemAudio(item)
    const isSelected = currentId !== undefined && currentId === id?.toString()
    return {
      id,
      index,
      type: isVideo ? ListItemTypes.VIDEO : ListItemTypes.VERSE,
      title:
        getBibleLocationDescription({ ...item, bookName: metadata?.bookName }) ||
        translateText('notAvailable'),
      description: filesetId.slice(3, 6),
      duration: item.duration,
      hasAudio,
      isTextOnly: !isVideo && !hasAudio,
      // A temporary item without a stored counterpart is missing from the chosen Bible.
      available: id !== undefined && (isConnected || item.verseText != null),
      isSelected,
      actionItem: kind !== FileSetTypes.TEXT_PLAIN && renderActionItem?.(item, isSelected),
    }
  })
}
