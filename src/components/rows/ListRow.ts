import type { ReactNode } from 'react'

import type { ContentIconTypes, ListItemTypes } from '@/core/appTypes'

/** What a Bible offers. */
export type Availability = Partial<Record<ContentIconTypes, boolean>>

/** What a list needs to render one row. Mapped rows also carry the fields of their record. */
export interface ListRow {
  id?: string | number
  type: ListItemTypes
  title: string
  description?: string | Availability
  /** How many lines the description may take; one unless given. */
  descriptionLines?: number
  /** A Bible id: its version code becomes the row's thumbnail. */
  abbr?: string
  /** ISO 3166-1 alpha-2: the flag becomes the row's thumbnail. */
  countryCode?: string
  thumbnail?: string | null
  /** The icon's colour. */
  color?: string
  /** Replaces the book's name at the start of the title. */
  bookNameAlt?: string | null
  /** 0 to 100. */
  percentageCompleted?: number
  /** The row is the playing one. */
  isSelected?: boolean
  /** A playlist item without audio. */
  isTextOnly?: boolean
  /** False for a playlist item whose text is neither on the device nor reachable. */
  available?: boolean
  isStopping?: boolean
  downloading?: boolean
  /** 0 to 1. */
  percentageDownloaded?: number
  /** Rendered at the row's end. */
  actionItem?: ReactNode
}
