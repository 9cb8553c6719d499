import type { ComponentProps } from 'react'

import { ListItemTypes, ListSectionTypes } from '@/core/appTypes'
import { softenCapitals } from '@/core/utils/text'

import type { ListRow } from '../rows/ListRow'
import type { SectionHeader } from './SectionHeader'

type HeaderOptions = Pick<
  ComponentProps<typeof SectionHeader>,
  'titleStyle' | 'rightTitle' | 'rightTitleStyle' | 'onRightTitlePress'
>

/** One section of a `List`. */
export interface ListItemRecord<Row extends ListRow = ListRow> extends HeaderOptions {
  title?: string
  /** With an empty list the section is left out; without any, only its header shows. */
  data?: Row[]
  /** How many rows show; all of them when absent or 0. */
  sectionMaxLength?: number
  /** How many rows there are, for the "+ N More" footer. */
  dataLength?: number
  /** How many rows the footer counts as shown while another section is open in full. */
  defaultSectionLength?: number
  /** The title of the section that is open in full, or `ListSectionTypes.ALL`. */
  currentSection?: string
  setSectionMaxLength?: (length: number) => void
  setCurrentSection?: (title: string) => void
}

export interface RowEntry<Row> {
  kind: 'row'
  key: string
  row: Row
  /** The position in its section. */
  index: number
}

export type ListEntry<Row extends ListRow> =
  | RowEntry<Row>
  | { kind: 'header'; key: string; section: ListItemRecord<Row> }
  | { kind: 'footer'; key: string; section: ListItemRecord<Row>; hiddenRows: number }

/** A key stays with its row when the row moves, and differs even where ids repeat. */
export function getRowEntries<Row extends ListRow>(rows: Row[], keyPrefix = '') {
  const uses = new Map<string, number>()
  return rows.map((row, index): RowEntry<Row> => {
    const name = String(row.id ?? row.title)
    const use = uses.get(name) ?? 0
    uses.set(name, use + 1)
    return { kind: 'row', key: `${keyPrefix}${name}-${use}`, row, index }
  })
}

function countHiddenRows(section: ListItemRecord) {
  const { title, currentSection, dataLength = 0, sectionMaxLength = 0 } = section
  const isOtherOpen = currentSection !== title && currentSection !== ListSectionTypes.ALL
  return (
    dataLength - (isOtherOpen ? (section.defaultSectionLength ?? dataLength) : sectionMaxLength)
  )
}

/**
 * Flattens the sections into the array of headers, rows and footers that a recycling list renders.
 */
export function getListEntries<Row extends ListRow>(
  sections: ListItemRecord<Row>[],
  hasHeaders: boolean,
) {
  return sections.flatMap((section, position): ListEntry<Row>[] => {
    if (section.data?.length === 0) return []
    const rows = section.data?.slice(0, section.sectionMaxLength || undefined) ?? []
    const hiddenRows = countHiddenRows(section)
    const entries: ListEntry<Row>[] = getRowEntries(rows, `${position}/`)
    if (hasHeaders) entries.unshift({ kind: 'header', key: `${position}:header`, section })
    if (hiddenRows > 0)
      entries.push({ kind: 'footer', key: `${position}:footer`, section, hiddenRows })
    return entries
  })
}

const PASSAGES: string[] = [
  ListItemTypes.BOOKMARK,
  ListItemTypes.HIGHLIGHT,
  ListItemTypes.NOTE,
  ListItemTypes.VERSE,
  ListItemTypes.VIDEO,
]

/** A row's first line. References name the book in the Bible's own language. */
export function getRowText({ type, title, bookNameAlt }: ListRow) {
  // These titles end in " • ESV", which is neither a word nor a part of the reference.
  const hasVersion = type === ListItemTypes.NOTE || type === ListItemTypes.HIGHLIGHT
  const [name = '', ...version] = hasVersion ? title.split(' • ') : [title]
  const isReference = bookNameAlt && /\d/.test(name) && name.includes(' ')
  const shown = isReference ? bookNameAlt + name.slice(name.lastIndexOf(' ')) : name
  return [PASSAGES.includes(type) ? softenCapitals(shown) : shown, ...version].join(' • ')
}
