import { createSelector } from '@reduxjs/toolkit'

import { isRecord } from '@/core/utils/isRecord'
import { log } from '@/core/utils/log'
import { withoutOldTexts } from '@/features/plans/withoutOldTexts'
import { readApiToken, saveApiToken } from '@/store/shared/apiToken'
import type { QueuedAction } from '@/store/shared/queuedAction'
import type { AppSettings } from '@/store/shared/settingsSlice'

import { pickSlices } from '../pickSlices'
import type { RootState, SliceName } from '../rootState'
import type { Entries, Tree } from './tree'

export const DEFAULT_PERSIST_KEY = 'root'
const VERSION = 2

const persisted: SliceName[] = [
  'audioDownloads',
  'bookmarks',
  'collections',
  'decision',
  'downloads',
  'highlights',
  'notes',
  'plans',
  'player',
  'playlists',
  'queue',
  'search',
  'session',
  'settings',
]

async function putTokenBack({ session }: Entries) {
  const user = isRecord(session) && session.user
  if (!isRecord(user) || typeof user.id !== 'number') return
  try {
    // Older versions stored the token with the user.
    if (typeof user.apiToken === 'string') await saveApiToken(user.apiToken, user.id)
    else user.apiToken = (await readApiToken(user.id)) || undefined
  } catch (error) {
    // The user has to sign in again, which is no reason to lose the rest.
    log('Secret store failed', error)
  }
}

/**
 * Earlier versions stored the street of a changed profile under the service's name for it. If `address1` is there
 * too, the street has changed again since.
 */
function renameStreet(user: unknown) {
  if (!isRecord(user) || !isRecord(user.profile)) return
  const { address_1: street, ...profile } = user.profile
  if (street !== undefined) user.profile = { address1: street, ...profile }
}

function resetQueue({ queue }: Entries) {
  if (!isRecord(queue)) return
  const records: unknown[] = Array.isArray(queue.actions) ? queue.actions : []
  queue.createdIds = {}
  queue.actions = records
    .filter(isRecord)
    .filter(({ action, args }) => typeof action === 'string' && Array.isArray(args))
    .map(({ sending, ...record }) => record)
  for (const { args } of queue.actions as QueuedAction[]) renameStreet(args[0])
}

type StoredSettings = Omit<AppSettings, 'isLightMode'> & { enableDarkMode: boolean }

/** `isLightMode` is stored under its first name, which says the opposite of what it means. */
const toStoredSettings = createSelector(
  ({ settings }: RootState) => settings,
  ({ isLightMode, ...settings }): StoredSettings => ({ ...settings, enableDarkMode: isLightMode }),
)

const toStoredPlans = createSelector(({ plans }: RootState) => plans, withoutOldTexts)

export const rootTree: Tree = {
  key: DEFAULT_PERSIST_KEY,
  version: VERSION,
  // The books of a downloaded Bible, the days of a plan.
  partDepths: { downloads: 6, plans: 5 },
  toEntries: (state) => ({
    ...pickSlices(state, persisted),
    plans: toStoredPlans(state),
    settings: toStoredSettings(state),
  }),
  toSlices({ settings, ...slices }) {
    const { enableDarkMode: isLightMode, ...kept } = settings as StoredSettings
    return { ...slices, settings: { ...kept, isLightMode } }
  },

  async convert(stored, version) {
    const entries =
      version === VERSION
        ? stored
        : await (await import('./persistMigrations')).migrateRoot(stored, version ?? VERSION)
    resetQueue(entries)
    renameStreet(isRecord(entries.session) && entries.session.user)
    await putTokenBack(entries)
    return entries
  },
}
