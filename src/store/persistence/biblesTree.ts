/*
 * Describes how the `bibles` slice is stored as a tree of its own, and loads the migrations only
 * when an older version is read.
 */
import { isRecord } from '@/core/utils/isRecord'

import type { Entries, Tree } from './tree'

const VERSION = 1

/**
 * A truthy `fallback` replaces `detail` whole; otherwise `detail` stays as stored.
 */
const withoutUnconfirmedPlace = ({ detail, ...entries }: Entries) => ({
  ...entries,
  detail: (isRecord(detail) && detail.fallback) || detail,
})

export const biblesTree: Tree = {
  key: 'bibles',
  version: VERSION,
  slice: 'bibles',
  // The books of a Bible.
  partDepths: { books: 3 },
  toEntries: ({ bibles }) => ({ ...bibles }),
  toSlices: (bibles) => ({ bibles }) as Record<string, unknown>,

  convert: async (stored, version = VERSION) =>
    version >= VERSION
      ? withoutUnconfirmedPlace(stored)
      : (await import('./persistMigrations')).migrateBibles(stored, version),
}
