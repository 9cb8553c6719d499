import { createState, initialLoadState } from '@/core/loadState'
import type { Bible, WireBible } from '@/core/records/bible'
import type { Copyright, WireCopyright } from '@/core/records/copyright'
import { changeESVToJXRParagraph } from '@/core/utils/versionCodes'

import type { BibleMap } from '../biblesSlice'

export const getBibleId = (bible: { id?: string; abbr: string }) =>
  changeESVToJXRParagraph(bible.id || bible.abbr)

export function initialBibleState(bible: WireBible): Bible {
  const { hlxProd = [], hlxVid = [] } = bible.filesets ?? {}
  const has = (content: string) => hlxProd.some(({ type }) => type.includes(content))

  return createState({
    ...bible,
    id: getBibleId(bible),
    books: bible.books ?? [],
    hasFilesets: Boolean(bible.filesets),
    hasAudio: has('audio'),
    hasText: has('text'),
    hasVideo: hlxVid.length > 0,
  })
}

/** A placeholder with a load state for a Bible of which only the id is known. */
export const placeholderBible = (id: string) =>
  initialBibleState({ abbr: id, name: '', language: '', iso: '' })

export const isPlaceholder = (bible: Bible) => bible.name === '' && !bible.hasFilesets

function mergeBible(listed: WireBible, stored: Bible | undefined): Bible {
  if (!stored) return initialBibleState(listed)
  // An individually loaded Bible has more fields than its list entry.
  const fields = isPlaceholder(stored) ? { ...stored, ...listed } : { ...listed, ...stored }
  return { ...initialBibleState(fields), state: { ...stored.state } }
}

/** The map of a new catalogue list. Stored Bibles that the list does not name are dropped. */
export function mergeBibles(bibles: WireBible[], stored: BibleMap['byId'] = {}): BibleMap {
  const merged: BibleMap = { byId: {}, sortOrder: [], state: { ...initialLoadState } }
  for (const bible of bibles) {
    const id = getBibleId(bible)
    if (!merged.byId[id]) merged.sortOrder.push(id)
    merged.byId[id] = mergeBible(bible, stored[id])
  }
  return merged
}

/** Entries without a copyright are dropped; the others get its fields at their top level. */
export const initialCopyrightsState = (entries: WireCopyright[]): Copyright[] =>
  entries.flatMap(({ copyright, ...entry }) => (copyright ? [{ ...entry, ...copyright }] : []))
