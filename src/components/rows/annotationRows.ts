import { ListItemTypes } from '@/core/appTypes'
import type { WireBookmark, WireHighlight, WireNote } from '@/core/records/annotation'
import { getBibleLocationDescription } from '@/core/utils/getBibleLocationDescription'
import { changeJXRToESV } from '@/core/utils/versionCodes'

import type { ListRow } from './ListRow'
import { mapForListItems, type Arrangement } from './mapForListItems'

function getTitle(annotation: WireNote | WireHighlight) {
  const reference = getBibleLocationDescription(annotation)
  // Old notes may lack either.
  const version = changeJXRToESV(annotation.bibleId.slice(3))
  return reference && version ? `${reference} • ${version}` : reference
}

const getBothLines = ({ title, description }: ListRow) => [title, description]

export function getMappedNotes<Item extends WireNote>(
  notes: readonly Item[],
  arrangement?: Arrangement<Item>,
) {
  return mapForListItems({
    ...arrangement,
    items: notes,
    toRow: (note) => ({
      ...note,
      type: ListItemTypes.NOTE,
      title: getTitle(note),
      description: note.notes,
    }),
    searchIn: getBothLines,
  })
}

/** With `color`, only the highlights of that colour. */
export function getMappedHighlights<Item extends WireHighlight>(
  highlights: readonly Item[],
  { color, ...arrangement }: Arrangement<Item> & { color?: string } = {},
) {
  const hasColor = ({ highlightedColor }: Item) =>
    !color || highlightedColor.toLowerCase() === color.toLowerCase()

  return mapForListItems({
    ...arrangement,
    items: highlights.filter(hasColor),
    toRow: (highlight) => ({
      ...highlight,
      type: ListItemTypes.HIGHLIGHT,
      title: getTitle(highlight),
      description: highlight.verseText ?? '',
      color: highlight.highlightedColor,
    }),
    searchIn: getBothLines,
  })
}

export function getMappedBookmarks<Item extends WireBookmark>(
  bookmarks: readonly Item[],
  arrangement?: Arrangement<Item>,
) {
  return mapForListItems({
    ...arrangement,
    items: bookmarks,
    toRow(bookmark) {
      const { bibleId, bookId, bookName, chapter, verse } = bookmark
      return {
        ...bookmark,
        type: ListItemTypes.BOOKMARK,
        title: getBibleLocationDescription({ bookId, bookName, chapter, verseStart: verse }),
        // The raw code, by which the row knows an approved version.
        description: bibleId.slice(3),
      }
    },
    searchIn: (row) => [row.title, changeJXRToESV(row.description)],
  })
}
