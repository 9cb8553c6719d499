/*
 * Runs the whole app store over storage, secrets and files that live in memory, and checks what
 * one start leaves for the next. A test either changes state through actions and then starts a
 * second store on the same memory, or first writes a stored tree by hand, in an old, damaged or
 * incomplete form, and reads what a start makes of it. The clock is fake, so delays pass when a
 * test advances it.
 */
import { compressToUTF16 } from 'lz-string'

import { action } from '@/core/actions'
import { isLoadDue } from '@/core/loadState'
import type { WireNote } from '@/core/records/annotation'
import { getLocale } from '@/i18n/translate'
import { appState } from '@/platform/appState/appState'
import { deletePlaylist } from '@/features/playlists/playlistActions'
import { createBookmark } from '@/features/annotations/bookmarks/bookmarkActions'
import { readChapterFile } from '@/features/downloads/files/readChapterFile'
import { setUnregisteredUser } from '@/features/session/logoutActions'
import { files } from '@/platform/files/files'
import { reload } from '@/platform/restart/reload'
import { secrets } from '@/platform/secrets/secrets'
import { storage } from '@/platform/storage/storage'
import { createMemoryFiles } from '@dev/testing/memoryFiles'
import { createMemoryStorage } from '@dev/testing/memoryStorage'
import { sampleBibleDownload } from '@dev/testing/sampleBibleDownload'
import { createTestStore, sampleUsers } from '@dev/testing/testStore'

import { readApiToken, saveApiToken } from './shared/apiToken'
import { configureAppStore } from './configureAppStore'
import { createPersistor } from './persistence/createPersistor'
import { getStoredId } from './shared/queueActions'
import { updateAppSettingsAction } from './shared/settingsActions'
import { getBibleDownload } from './shared/selectors'
import { createAppStore } from './store'

jest.mock('@/platform/secrets/secrets', () => ({ secrets: {} }))
jest.mock('@/platform/restart/reload', () => ({ reload: jest.fn() }))

const { ann, ben } = sampleUsers
/**
 * No call has this name, so a restored app cannot send it. A request would outlive its test, and its
 * app would then save its state over that of a later test.
 */
const queued = { action: 'unknownCall', args: [{ id: 1 }] as const, filterValue: 1 }

const longNote = { id: 1, notes: 'Amen. '.repeat(10_000) } as WireNote
const psalm23 = { bibleId: 'ENGKJV', bookId: 'PSA', verseStart: 1, verseEnd: 6 }
const saveLongNote = () => action('OFFLINE_NOTES_SAVE', { notes: [longNote] })

/**
 * Stores a tree as an earlier run would have left it. With an undefined version, JSON.stringify
 * omits the field, so the tree has an empty `_persist`.
 */
const keep = (key: string, version: number | undefined, entries: object) =>
  storage.setItem(`persist:${key}`, JSON.stringify({ _persist: { version }, ...entries }))

async function start() {
  const app = createAppStore()
  await app.ready
  return app
}

/** The storage needs this long to return the tree "root". */
function delayRoot(ms: number) {
  // Taken before the spy replaces it: calling storage.getItem inside the mock would call the mock
  // again without end. Callers get this function back to read the tree without the delay.
  const { getItem } = storage
  jest.spyOn(storage, 'getItem').mockImplementation(async (key) => {
    if (key === 'persist:root') await new Promise((resolve) => setTimeout(resolve, ms))
    return getItem(key)
  })
  return getItem
}

/**
 * Stands for a restart: a new store reads what the storage holds, so a change counts only once it
 * has been written.
 */
const getStartState = async () => (await start()).store.getState()

beforeEach(() => {
  jest.useFakeTimers()
  // Modules that imported these objects keep their reference, so the members are replaced rather
  // than the objects. This also removes a spy that an earlier test has put on one of them.
  Object.assign(storage, createMemoryStorage())
  Object.assign(secrets, createMemoryStorage())
  Object.assign(files, createMemoryFiles())
})
afterEach(() => jest.clearAllTimers())

describe('a restart', () => {
  it('keeps both trees, and the token only in the secret store', async () => {
    const { store } = await start()
    await saveApiToken(ann.apiToken, ann.id)
    store.dispatch(action('LOGIN_SUCCESS', { user: ann }))
    store.dispatch(action('SET_BIBLE_LOCATION', { type: 'user', bibleId: 'ENGKJV' }))
    store.dispatch(action('SET_NETWORK_STATE', { isConnected: false }))
    store.dispatch(action('ADD_ACTION_TO_QUEUE', { action: queued }))
    store.dispatch(updateAppSettingsAction({ userSetLanguage: 'fr' }))
    await jest.advanceTimersByTimeAsync(1000)

    expect(await storage.getItem('persist:root')).not.toContain(ann.apiToken)
    // The token is back in the user although the tree lacks it, so it came from the secret store.
    // The name French follows from userSetLanguage, and isConnected is true again because the
    // network state is not restored.
    expect(await getStartState()).toMatchObject({
      session: { user: ann },
      bibles: { user: { bibleId: 'ENGKJV' }, recentVersions: ['ENGKJV'] },
      queue: { actions: [queued] },
      settings: { displayLanguageName: 'French' },
      network: { isConnected: true },
    })
    expect(getLocale()).toBe('fr')
  })

  it('writes only when something has changed', async () => {
    const { store, persistor } = await start()
    await persistor.flush()
    const setItems = jest.spyOn(storage, 'setItems')

    store.dispatch(action('SET_NETWORK_STATE', { isConnected: false }))
    await persistor.flush()
    expect(setItems).not.toHaveBeenCalled()

    store.dispatch(action('ADD_ACTION_TO_QUEUE', { action: queued }))
    await persistor.flush()
    expect(setItems.mock.calls).toEqual([[[['persist:root', expect.any(String)]]]])
  })

  it('writes a large slice only when it changes, and leaves none of it after a sign-out', async () => {
    const first = await start()
    const busyNote = { ...longNote, state: { updating: true } }
    first.store.dispatch(action('OFFLINE_NOTES_SAVE', { notes: [busyNote] }))
    await first.persistor.flush()

    const setItems = jest.spyOn(storage, 'setItems')
    const { store, persistor } = await start()
    const idleNote = { ...longNote, state: { updating: false } }
    expect(store.getState().notes.offlineNotes).toEqual([idleNote])
    store.dispatch(updateAppSettingsAction({ audioSpeed: 2 }))
    await persistor.flush()
    // All writes since the second start are together shorter than the note's 60,000 characters, so
    // the note was not among them. The next start shows that leaving it out has not lost it.
    expect(JSON.stringify(setItems.mock.calls).length).toBeLessThan(longNote.notes.length)
    expect((await getStartState()).notes.offlineNotes).toEqual([idleNote])

    store.dispatch(action('LOG_OUT'))
    await persistor.flush()
    // The large slice has a key of its own, which must be emptied as well, or the notes would stay
    // on the device after the sign-out.
    expect(await storage.getItem('persist:root:notes')).toBe('')
    expect((await getStartState()).notes.offlineNotes).toEqual([])
  })

  it('keeps what the player does in the background, where no timer runs', async () => {
    const { store } = await start()
    jest.spyOn(appState, 'current').mockReturnValueOnce('background')
    // With neither a flush nor an advanced clock before the next start, the change can be found
    // there only if the dispatch itself began the write.
    store.dispatch(action('PLAYER_SET_MODE', { mode: 'PLAN' }))
    expect((await getStartState()).player.mode).toBe('PLAN')
  })

  it('keeps what downloads complete in the background, where no timer runs', async () => {
    const { store } = await start()
    store.dispatch(action('DOWNLOAD_VERSE_SUCCESS', { ...psalm23, chapter: 23 }))
    // Moves the clock without firing timers. The second download therefore has to trigger the
    // write by itself, and chapter 23 must be stored too.
    jest.setSystemTime(Date.now() + 5000)
    store.dispatch(action('DOWNLOAD_VERSE_SUCCESS', { ...psalm23, chapter: 24 }))
    const { verses } = (await getStartState()).downloads
    expect(Object.keys(verses.ENGKJV ?? {})).toHaveLength(2)
  })

  it('tries a failed write again', async () => {
    const { store, persistor } = await start()
    jest
      .spyOn(storage, 'setItems')
      .mockRejectedValueOnce(new Error())
      .mockRejectedValueOnce(new Error())
    store.dispatch(saveLongNote())
    store.dispatch(updateAppSettingsAction({ audioSpeed: 2 }))
    await persistor.flush()
    await persistor.flush()
    expect(await getStartState()).toMatchObject({
      settings: { audioSpeed: 2 },
      notes: { offlineNotes: [longNote] },
    })
  })

  it('clears busy flags at any depth, and keeps data of the same name', async () => {
    // The same name means two things here: outside `state` it is data and stays true, inside it is
    // a busy flag, which no request would reset after a restart.
    const playlist = { following: true, state: { following: true, saving: true } }
    // A stored `sending` has to go: QUEUED_ACTION_DONE removes the calls marked so, and would drop
    // this one when another call is done. The entry 'junk' is no call and is left out.
    await keep('root', 2, {
      playlists: { USER: { playlists: [playlist], state: { refreshing: true, cacheUntil: 5 } } },
      queue: { actions: [{ ...queued, sending: true }, 'junk'], state: { loading: true } },
    })
    await keep('bibles', 1, { books: { ENGKJV: { byId: {}, state: { loading: true } } } })

    const { playlists, queue, bibles } = await getStartState()
    expect(playlists.USER).toMatchObject({
      playlists: [{ following: true, state: { following: false, saving: false } }],
      state: { refreshing: false, cacheUntil: 5 },
    })
    expect([queue.actions, queue.state.loading]).toEqual([[queued], false])
    expect(bibles.books.ENGKJV?.state.loading).toBe(false)
  })

  it('forgets a failed load, so that it is tried again at once', async () => {
    const state = { error: { message: 'Network request failed' }, retryTime: Date.now() + 15_000 }
    await keep('bibles', 1, { books: { ENGKJV: { byId: {}, state } } })

    const { bibles } = await getStartState()
    expect(bibles.books.ENGKJV?.state).toEqual({ error: false, retryTime: 0 })
  })

  it('gives corrupt slices and new fields their initial values', async () => {
    await keep('root', 2, { notes: 'damaged', player: 7, settings: { audioSpeed: 2 } })
    await storage.setItem('persist:bibles', '{"books":')
    const { notes, player, bibles, settings } = createTestStore().getState()
    expect(await getStartState()).toMatchObject({
      notes,
      player,
      bibles,
      settings: { ...settings, audioSpeed: 2 },
    })
  })

  it('gives values of the wrong shape their defaults, at any depth', async () => {
    await keep('root', 2, {
      settings: { theme: '7', audioSpeed: 99, fontSize: 30, enableDarkMode: true },
      notes: { offlineNotes: null, notes: [longNote] },
      // Older versions switched the player off for good.
      player: { mode: 'UNKNOWN', currentTrack: { id: 7, title: 'John 3' }, queue: [{ id: 7 }] },
      collections: { featuredCollections: { items: null } },
      downloads: {
        bibles: { 1001: { ENGKJV: sampleBibleDownload, ENGASV: { meta: null } } },
        queue: [{ type: 'copyright', bibleId: 'ENGKJV' }, { bibleId: 'ENGASV' }],
      },
    })
    // Neither book entry is complete: one has no `byId`, the other a chapter without content.
    // `toString` is a name that plain objects inherit, so a lookup that ignores ownership would
    // find something for it.
    await keep('bibles', 1, {
      bibles: { sortOrder: [] },
      books: { ENGKJV: { state: {} }, ENGASV: { state: {}, byId: { JHN: { chapters: [{}] } } } },
      detail: { bibleId: 'toString' },
    })
    const { settings, notes, player, collections, downloads, bibles } = await getStartState()
    // Theme '7' does not exist and 99 exceeds MAX_SPEED, so both fall back to their initial
    // values, while the size 30 stays. The old enableDarkMode comes back as isLightMode with its
    // value unchanged, not inverted.
    expect(settings).toMatchObject({ theme: '1', audioSpeed: 1, fontSize: 30, isLightMode: true })
    expect(notes).toEqual({ offlineNotes: [] })
    expect(player).toEqual(createTestStore().getState().player)
    expect(collections.featuredCollections).not.toHaveProperty('items')
    // One broken download does not cost the user the others: ENGASV goes, ENGKJV stays. The queue
    // likewise loses just the entry without a type.
    expect(downloads.bibles).toEqual({ 1001: { ENGKJV: sampleBibleDownload } })
    expect(downloads.queue).toEqual([{ type: 'copyright', bibleId: 'ENGKJV' }])
    expect(bibles).toEqual(createTestStore().getState().bibles)
  })

  it("never gives a stored user another user's token", async () => {
    await keep('root', 2, { session: { user: { id: ann.id } } })
    await saveApiToken(ben.apiToken, ben.id)
    expect((await getStartState()).session.user).toEqual({ id: ann.id })
  })

  it('waits for a slow storage', async () => {
    await keep('root', 2, { session: { user: ann } })
    delayRoot(9000)
    const app = createAppStore()
    // Reads the state at the moment `ready` resolves. Awaiting `ready` before the clock is
    // advanced would never end, as the delay runs on the fake clock.
    const state = app.ready.then(() => app.store.getState())
    await jest.advanceTimersByTimeAsync(9000)
    expect((await state).session.user).toEqual(ann)
  })

  describe('when the storage does not respond for a minute', () => {
    async function startWithoutStorage() {
      // The tree "root" arrives after 70 seconds, but the start stops waiting after 60. The tests
      // then advance another 12 seconds, to 72, and so pass its arrival.
      const getItem = delayRoot(70_000)
      const app = createAppStore()
      await jest.advanceTimersByTimeAsync(60_000)
      await app.ready
      return { ...app, getItem }
    }

    it('starts empty, deletes nothing, and later returns to the stored user', async () => {
      await saveApiToken(ann.apiToken, ann.id)
      await keep('root', 2, { session: { user: ann }, queue: { actions: [queued] } })
      await keep('bibles', 1, { user: { bibleId: 'ENGKJV' } })
      const stored = await storage.getItem('persist:root')
      const { store, persistor, getItem } = await startWithoutStorage()
      expect(store.getState().bibles.user.bibleId).toBeNull()

      // Becoming a guest changes the state, and the flush could save it. Neither may overwrite the
      // stored tree or delete Ann's token, because her data is still to be read.
      await store.dispatch(setUnregisteredUser())
      await persistor.flush()
      expect(reload).not.toHaveBeenCalled()
      await jest.advanceTimersByTimeAsync(12_000)
      expect(reload).toHaveBeenCalledTimes(1)
      expect(await getItem('persist:root')).toBe(stored)
      expect(await readApiToken(ann.id)).toBe(ann.apiToken)
    })

    it('keeps what happened meanwhile if nobody was signed in', async () => {
      await keep('root', 2, { settings: { userSetLanguage: 'fr', fontSize: 30 } })
      const { store, getItem } = await startWithoutStorage()
      store.dispatch(updateAppSettingsAction({ fontSize: 12 }))
      await jest.advanceTimersByTimeAsync(12_000)
      // The language comes from the late tree, since nothing has changed it meanwhile. The font
      // size was set to 12 after the start and wins over the stored 30.
      expect(store.getState().settings).toMatchObject({ displayLanguage6391: 'fr', fontSize: 12 })
      expect(await getItem('persist:root')).toContain('"fontSize":12')
    })
  })

  it('keeps what another browser tab has changed, and what temporary ids stand for', async () => {
    await saveApiToken(ann.apiToken, ann.id)
    // Built by hand instead of through createAppStore, so that the test can pause and restore this
    // store, as when a browser tab becomes inactive and active again.
    const persistor = createPersistor()
    const store = configureAppStore({ middleware: [persistor.middleware] })
    await persistor.restore(store)
    store.dispatch(action('LOGIN_SUCCESS', { user: ann }))
    store.dispatch(action('ANNOTATION_WRITE_END', { key: '', id: 'temp-1', createdId: 77 }))
    await persistor.flush()
    store.dispatch(action('SET_ACTIVE_TAB', { isActiveTab: false, isLent: false }))
    persistor.pause(store)

    const other = await start()
    other.store.dispatch(action('USER_SUCCESS', { user: { firstName: 'Anna' } }))
    await other.persistor.flush()
    store.dispatch(action('VALIDATE_TOKEN_SUCCESS', ann))
    await persistor.restore(store)
    expect(store.getState().session.user.firstName).toBe('Anna')
    expect(getStoredId(store.getState(), 'temp-1')).toBe(77)
  })

  it('finds the queue and its list as they were the moment before a crash', async () => {
    const { store } = await start()
    // Without a token, the restored app sends nothing.
    store.dispatch(action('LOGIN_SUCCESS', { user: { ...ann, apiToken: undefined } }))
    store.dispatch(action('SET_NETWORK_STATE', { isConnected: false }))
    await store.dispatch(createBookmark({ ...psalm23, bookName: 'Psalms', chapterStart: 23 }))
    // No flush or timer comes between the bookmark and this start. The queued call and the list
    // entry must both be there, or a bookmark would be shown but never sent, or sent but not
    // shown.
    const { queue, bookmarks } = await getStartState()
    expect([queue.actions, bookmarks.offlineBookmarks]).toMatchObject([[{}], [{ chapter: 23 }]])

    // START marks the call as sending and DONE removes what is marked, so the pair plays a
    // finished request without making one.
    store.dispatch(action('QUEUED_ACTION_START', { index: 0 }))
    store.dispatch(action('QUEUED_ACTION_DONE', {}))
    await jest.advanceTimersByTimeAsync(0)
    expect((await getStartState()).queue.actions).toEqual([])

    store.dispatch(action('PLAYLIST_STORE', { playlist: { id: 601, name: 'Love', items: [] } }))
    await store.dispatch(deletePlaylist(['601']))
    expect((await getStartState()).playlists.USER.playlists).toEqual([])
  })

  it('writes nothing over a tree that could not be read', async () => {
    await keep('root', 2, { settings: { audioSpeed: 2 } })
    // Fails once, so the next start can read the tree. Initial values written by the flush in
    // between would have replaced the stored speed of 2.
    jest.spyOn(storage, 'getItem').mockRejectedValueOnce(new Error('locked'))
    const { store, persistor } = await start()
    expect(store.getState().settings.audioSpeed).toBe(1)
    await persistor.flush()
    expect((await getStartState()).settings.audioSpeed).toBe(2)
  })
})

describe('older layouts', () => {
  it('reads entries that were stored compressed', async () => {
    // Here a string in place of a slice is valid, because it unpacks to JSON; 'damaged' in an
    // earlier test does not, and gives the initial values.
    await keep('root', 2, { notes: compressToUTF16(JSON.stringify({ offlineNotes: [longNote] })) })
    expect((await getStartState()).notes.offlineNotes).toEqual([longNote])
  })

  const myBible = {
    myBibleAbbr: 'ENGKJV',
    displayLanguageDefaultBible: 'ENGJXR',
    book: { bookId: 'JHN' },
    chapter: 3,
    recentVersions: ['ENGKJV'],
  }

  it.each([
    [2, true],
    [1, false],
    [undefined, false],
  ])('version %s keeps notes; plans and playlists: %s', async (version, areKept) => {
    const marked = { mark: 1 }
    await keep('root', version, { notes: marked, plans: marked, playlists: marked })
    const { notes, plans, playlists } = await getStartState()
    expect([notes, plans, playlists].map((slice) => 'mark' in slice)).toEqual([
      true,
      areKept,
      areKept,
    ])
  })

  it('finds the street of a profile that was changed, also while the change waits', async () => {
    const profile = { address_1: '2 High St', city: 'Leeds' }
    // The user has both spellings of the street: `address1` wins and `address_1` goes. The waiting
    // call has just the old one, which is renamed with its value.
    await keep('root', 2, {
      session: { user: { ...ann, profile: { ...profile, address1: '3 New St' } } },
      queue: { actions: [{ ...queued, args: [{ profile }] }] },
    })
    const { session, queue } = await getStartState()
    expect(session.user.profile).toEqual({ address1: '3 New St', city: 'Leeds' })
    expect(queue.actions[0]?.args).toEqual([{ profile: { address1: '2 High St', city: 'Leeds' } }])
  })

  it("loads a user's playlists again of which only some pages were stored", async () => {
    const playlists = [{ id: '601' }]
    const cacheUntil = Date.now() + 60_000
    for (const [currentPage, isFresh] of [
      [1, false],
      [2, true],
    ] as const) {
      // The cache time is a minute ahead in both rows, so what makes page 1 of 2 due is the
      // missing page. The stored playlists are kept either way.
      const state = { cacheUntil, meta: { currentPage, lastPage: 2 } }
      await keep('root', 2, { playlists: { USER: { playlists, state } } })
      const { USER } = (await getStartState()).playlists
      expect(USER.playlists).toEqual(playlists)
      expect(isLoadDue(USER.state)).toBe(!isFresh)
    }
  })

  it('converts the oldest tree "root"', async () => {
    await keep('root', -1, {
      bibles: myBible,
      notes: { notes: [{ id: 1 }] },
      search: { recentSearches: ['grace'] },
      session: { user: ann, accounts: [{ providerId: 'google', providerUserId: 'g-555' }] },
      settings: { autoScroll: true, oneVersePerLine: false, langDirectionChanged: true },
    })
    const state = await getStartState()
    // The list of accounts becomes a record by provider, with an empty entry for apple. autoScroll
    // turns from true to false, so its stored value is not taken over.
    expect(state).toMatchObject({
      notes: { offlineNotes: [] },
      search: { recentSearches: ['grace'] },
      session: { user: ann, accounts: { google: { id: 'g-555' }, apple: {} } },
      settings: { autoScroll: false, verseSelector: true },
    })
    expect(state.settings).not.toHaveProperty('langDirectionChanged')
    // The token stood in the tree itself and is now in the secret store. The old Bible settings
    // are written to a file unchanged.
    expect(await readApiToken(ann.id)).toBe(ann.apiToken)
    expect(JSON.parse(await files.readText('Tavora/json/userBible.json'))).toEqual(myBible)
  })

  it('imports the downloads of the oldest layout', async () => {
    const books = [{ bookId: 'JHN', name: 'John', testament: 'NT', chapters: [1, 2, 3, 10] }]
    const filesets = { hlxProd: [{ id: 'ENGKJVN2DA', type: 'audio_drama', size: 'NT' }] }
    // The open brace in the name has no partner, so the end of this object cannot be found by
    // merely counting braces.
    const bible = {
      abbr: 'ENGKJV',
      name: 'King {James',
      books,
      filesets,
      meta: { downloadedAt: 5 },
    }
    const verses = [{ verseStart: 1, verseEnd: 1, verseText: 'In the beginning' }]
    const recordings = [10, 1].map((chapterStart) => ({
      bookId: 'JHN',
      chapterStart,
      path: `/old/audios/ENGKJV/ENGKJVN2DA-JHN-${chapterStart}.mp3`,
    }))
    const chapters = { 'ENGKJV-JHN-1': verses, 'ENGKJV-JHN-2': verses, 'ENGKJV-..-1': verses }
    // The text behind the object makes JSON.parse reject the file as a whole, so its valid
    // beginning has to be separated first.
    await files.writeText('bibles.json', `${JSON.stringify({ ENGKJV: bible })}ftover"}]}`)
    await files.writeText('chapters.json', JSON.stringify(chapters))
    await files.writeText('filesets.json', JSON.stringify({ ENGKJV: { ENGKJVN2DA: recordings } }))
    await files.writeText('audios/ENGKJV/ENGKJVN2DA-JHN-1.mp3', 'sound')
    await keep('root', 0, { session: { user: ann } })

    // Of the four chapters 1, 2, 3 and 10, two have stored text: 2 / 4 = 0.5. Chapter 10 has a
    // recording listed, but no file.
    expect(getBibleDownload(await getStartState(), 'ENGKJV')).toMatchObject({
      percentageDownloaded: 0.5,
      state: { downloadedAt: 5 },
    })
    expect(await readChapterFile({ bibleId: 'ENGKJV', bookId: 'JHN', chapter: 1 })).toMatchObject({
      textChapter: { text: { verses } },
      audioFiles: { audio_drama: 'Tavora/downloads/ENGKJV/JHN/1/ENGKJVN2DA-JHN-1.mp3' },
    })
  })

  it.each([
    [-1, { bibleId: 'ENGKJV', bookId: 'JHN', chapter: 3 }, ['ENGKJV']],
    [0, { bibleId: null, bookId: 'MAT', chapter: 1 }, []],
  ])('converts the tree "bibles" of version %s', async (version, place, recentVersions) => {
    // Both rows store the same tree, so the version alone decides: -1 keeps John 3 and the recent
    // versions, 0 gives Matthew 1 without a Bible.
    await keep('bibles', version, myBible)
    const { bibles } = await getStartState()
    expect(bibles).toMatchObject({ user: place, detail: place, recentVersions })
  })
})
