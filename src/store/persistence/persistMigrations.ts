import { JSON_FILES_PATH } from '@/core/constants'
import { createState } from '@/core/loadState'
import { isRecord } from '@/core/utils/isRecord'
import { isSafeKey } from '@/core/utils/isSafeKey'
import { log } from '@/core/utils/log'
import { initialLinkedAccounts } from '@/features/session/linkedAccounts'
import { files } from '@/platform/files/files'

import type { Entries } from './tree'

// A version below 0 means a tree from before versions were kept. What a step leaves out gets its
// initial value when the tree is merged into the state.

const asRecord = (value: unknown) => (isRecord(value) ? value : {})
const asList = (value: unknown): unknown[] => (Array.isArray(value) ? value : [])

/** My Bible's fields, which were at the top level of the oldest `bibles` slice. */
function gatherUserBible(bibles: Entries) {
  if (!bibles.displayLanguageDefaultBible) return undefined
  const fields = [
    'myBibleAbbr',
    'displayLanguageDefaultBible',
    'displayLanguageDefaultBibleVideo',
    'gospelFilmAbbr',
    'book',
    'chapter',
    'recentVersions',
  ]
  return Object.fromEntries(fields.map((field) => [field, bibles[field]]))
}

function toVersion0(tree: Entries): Entries {
  const settings = { ...asRecord(tree.settings) }
  // The reader can only follow the audio while each verse has its own line.
  if (settings.autoScroll && !settings.oneVersePerLine) settings.autoScroll = false
  return { ...tree, settings, userBible: gatherUserBible(asRecord(tree.bibles)) ?? tree.userBible }
}

function keyByProvider(list: unknown) {
  const accounts: Entries = { ...initialLinkedAccounts() }
  for (const { providerId, providerUserId, ...fields } of asList(list).filter(isRecord)) {
    if (typeof providerId !== 'string' || !isSafeKey(providerId)) continue
    accounts[providerId] = createState({ ...fields, id: providerUserId })
  }
  return accounts
}

function toVersion1({ search, session, settings, userBible }: Entries): Entries {
  const { langDirectionChanged, ...keptSettings } = asRecord(settings)
  const { user, accounts } = asRecord(session)
  return {
    search: { recentSearches: asList(asRecord(search).recentSearches) },
    session: { user: asRecord(user), accounts: keyByProvider(accounts) },
    settings: keptSettings,
    userBible,
  }
}

async function importDownloads({ session }: Entries) {
  const { id } = asRecord(asRecord(session).user)
  if (typeof id !== 'number' && typeof id !== 'string') return undefined
  try {
    if (!(await files.exists('bibles.json'))) return undefined
    const oldest = await import('@/features/downloads/oldestLayout/importV0Downloads')
    return await oldest.importV0Downloads(String(id))
  } catch (error) {
    // Not worth losing the rest of the tree.
    log('Downloads not imported', error)
    return undefined
  }
}

async function saveUserBibleState(userBible: Entries) {
  try {
    await files.writeText(`${JSON_FILES_PATH}/userBible.json`, JSON.stringify(userBible))
  } catch (error) {
    // Not worth losing the rest of the tree: My Bible falls back to the language's default.
    log('User Bible not saved', error)
  }
}

/** Migrates a "root" tree that is not at the current version. */
export async function migrateRoot(stored: Entries, version: number): Promise<Entries> {
  let tree = stored
  if (version < 0) tree = toVersion0(tree)
  if (version < 1) tree = { ...toVersion1(tree), downloads: await importDownloads(tree) }

  // Playlists and plans had another shape; they are simply loaded again.
  const { userBible, playlists, plans, ...kept } = tree
  if (isRecord(userBible)) await saveUserBibleState(userBible)
  return kept
}

/** Migrates a "bibles" tree of version 0 or below, of which only My Bible is worth keeping. */
export function migrateBibles(stored: Entries, version: number): Entries {
  const gathered = version < 0 ? gatherUserBible(stored) : undefined
  const old = gathered ?? asRecord(stored.userBible)
  const recentVersions = asList(old.recentVersions)
  if (!old.myBibleAbbr) return { recentVersions }

  const place = {
    bibleId: old.myBibleAbbr,
    bookId: asRecord(old.book).bookId ?? 'MAT',
    chapter: Number(old.chapter) || 1,
  }
  const user = {
    ...place,
    gospelFilmBibleId: old.gospelFilmAbbr,
    displayLanguageDefaultBible: old.displayLanguageDefaultBible ?? '',
    displayLanguageDefaultBibleVideo: old.displayLanguageDefaultBibleVideo ?? '',
  }
  return { recentVersions, user, detail: place }
}
