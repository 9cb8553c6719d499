import type { Tree } from './tree'

const VERSION = 1

export const biblesTree: Tree = {
  key: 'bibles',
  version: VERSION,
  slice: 'bibles',
  compressed: ['languageBibles', 'recentVersions'],
  toEntries: ({ bibles }) => ({ ...bibles }),
  toSlices: (bibles) => ({ bibles }) as Record<string, unknown>,

  convert: async (stored, version = VERSION) =>
    version >= VERSION
      ? stored
      : (await import('./persistMigrations')).migrateBibles(stored, version),
}
