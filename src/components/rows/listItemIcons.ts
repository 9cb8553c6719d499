import type { ListItemTypes } from '@/core/appTypes'
import type { ColorName } from '@/theme/palettes'

import type { IconName } from '../Icon'

/** A row of a type without an entry has no thumbnail. */
export const listItemIcons: Partial<Record<ListItemTypes, { icon: IconName; color?: ColorName }>> =
  {
    BIBLE: { icon: 'book-open-page-variant' },
    BOOK: { icon: 'book' },
    BOOKMARK: { icon: 'bookmark' },
    CHECK: { icon: 'check' },
    COUNTRY: { icon: 'web' },
    DOWNLOAD: { icon: 'file-download' },
    EDIT: { icon: 'edit' },
    HIGHLIGHT: { icon: 'marker', color: 'yellow' },
    LANGUAGE: { icon: 'account-voice' },
    MORE: { icon: 'add' },
    NOTE: { icon: 'view-notes' },
    PLAN: { icon: 'clipboard-text' },
    PLAYLIST: { icon: 'view-playlist' },
    COLLECTION_PLAYLIST: { icon: 'view-playlist' },
    SHARE: { icon: 'share' },
    VERSE: { icon: 'view-paragraph' },
    VIDEO: { icon: 'video' },
    VIDEO_THUMBNAIL: { icon: 'play' },
    CLOSE: { icon: 'close' },
    PLAY: { icon: 'play' },
    DELETE: { icon: 'delete' },
  }
