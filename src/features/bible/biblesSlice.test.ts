import { action, type Action } from '@/core/actions'
import { isLoadDue } from '@/core/loadState'
import type { WireBible, WireBook } from '@/core/records/bible'
import { createTestStore } from '@dev/testing/testStore'

import {
  getBibleById,
  getBibleCanBeDownloaded,
  getCatalogueBibles,
  getIsBibleDue,
  getOrderedBooks,
} from './bibleSelectors'
import { setDetailBible, setUserBible } from './locationActions'

function stateAfter(...actions: Action[]) {
  const store = createTestStore()
  for (const next of actions) store.dispatch(next)
  return store.getState()
}

const error = { message: 'Down', code: 503 }
const bibleId = 'ENGKJV'

const bible = (abbr: string, fields: Partial<WireBible> = {}): WireBible => ({
  abbr,
  name: `Listed ${abbr}`,
  language: 'English',
  iso: 'eng',
  filesets: { hlxProd: [{ id: `${abbr}N1DA`, type: 'audio_drama', size: 'NT' }] },
  ...fields,
})

const book = (
  bookId: string,
  testament: WireBook['testament'],
  chapters = [1, 2, 3],
): WireBook => ({
  bookId,
  name: bookId,
  testament,
  chapters,
  bookOrder: 1,
  testamentOrder: 1,
  contentTypes: ['text_plain'],
})

const listed = (...bibles: WireBible[]) => action('BIBLES_SUCCESS', { bibles })
const booksLoaded = (...books: WireBook[]) => action('BIBLE_BOOKS_SUCCESS', { bibleId, books })
const loaded = action('BIBLE_SUCCESS', { id: bibleId, bible: bible(bibleId, { name: 'Own' }) })
const checked = action('BIBLE_DOWNLOADABLE_SUCCESS', { bibleId, downloadable: false })

describe('the catalogue', () => {
  it('follows the latest list, in which an individually loaded Bible keeps its details', () => {
    const state = stateAfter(
      listed(bible('SPAR60')),
      loaded,
      listed(bible('ENGESV'), bible(bibleId)),
    )

    expect(getCatalogueBibles(state)).toMatchObject([
      { id: 'ENGJXR', hasFilesets: true, hasAudio: true, hasText: false, hasVideo: false },
      { id: bibleId, name: 'Own' },
    ])
    expect(getBibleById(state, 'SPAR60')).toBeUndefined()
    expect(isLoadDue(state.bibles.bibles.state)).toBe(false)
  })

  it('fills in a Bible whose own load is still running', () => {
    const started = action('BIBLE_START', { id: bibleId })

    expect(getBibleById(stateAfter(started), bibleId)).toBeUndefined()
    expect(getBibleById(stateAfter(started, listed(bible(bibleId))), bibleId)).toMatchObject({
      name: 'Listed ENGKJV',
      iso: 'eng',
      state: { loading: true },
    })
  })

  it.each<[string, Action[], boolean]>([
    ['only listed', [listed(bible(bibleId))], true],
    ['not yet checked', [loaded], true],
    ['being checked', [loaded, action('BIBLE_DOWNLOADABLE_START', { bibleId })], false],
    ['loaded and checked', [loaded, checked], false],
    ['listed again afterwards', [loaded, checked, listed(bible(bibleId))], false],
    [
      'failed a moment ago',
      [action('BIBLE_START', { id: bibleId }), action('BIBLE_FAILED', { id: bibleId, error })],
      false,
    ],
  ])('tells whether a Bible that is %s is due to be loaded', (_, actions, isDue) => {
    expect(getIsBibleDue(stateAfter(...actions), bibleId)).toBe(isDue)
  })

  it("keeps a Bible's copyright and download check until they are answered anew", () => {
    const copyright = { copyright: 'Public domain', organizations: [] }
    const entry = { id: 'ENGKJVN_ET', type: 'text_plain', size: 'NT', copyright } as const
    const known = [
      loaded,
      action('BIBLE_DOWNLOADABLE_SUCCESS', { bibleId, downloadable: true }),
      action('BIBLE_COPYRIGHT_SUCCESS', { id: bibleId, copyrights: [entry] }),
      loaded,
      action('BIBLE_DOWNLOADABLE_START', { bibleId }),
    ]
    for (const last of [loaded, action('BIBLE_DOWNLOADABLE_FAILED', { bibleId, error })]) {
      const state = stateAfter(...known, last)
      expect(getBibleCanBeDownloaded(state, bibleId)).toBe(true)
      expect(getBibleById(state, bibleId)?.copyright?.copyrights).toHaveLength(1)
    }
  })

  it('keeps the books of My Bible, of the reader and of the latest few', () => {
    let now = Date.now()
    jest.spyOn(Date, 'now').mockImplementation(() => now++)
    const { books } = stateAfter(
      setUserBible({ bibleId: 'MINE' }),
      setDetailBible({ bibleId: 'READ' }),
      ...['MINE', 'READ', ...'ABCDEFG'].map((id) =>
        action('BIBLE_BOOKS_SUCCESS', { bibleId: id, books: [book('JHN', 'NT')] }),
      ),
    ).bibles
    jest.restoreAllMocks()
    expect(Object.keys(books).join()).toBe('MINE,READ,C,D,E,F,G')
  })

  it('keeps copyrights and books when a later load fails', () => {
    const entry = { id: 'ENGKJVN_ET', type: 'text_plain', size: 'NT' } as const
    const copyright = { copyright: 'Public domain', organizations: [] }
    const state = stateAfter(
      loaded,
      action('BIBLE_COPYRIGHT_SUCCESS', {
        id: bibleId,
        copyrights: [entry, { ...entry, copyright }],
      }),
      action('BIBLE_COPYRIGHT_START', { id: bibleId }),
      action('BIBLE_COPYRIGHT_FAILED', { id: bibleId, error }),
      booksLoaded(book('TOB', 'AP'), book('JHN', 'NT'), book('GEN', 'OT')),
      action('BIBLE_BOOKS_START', { bibleId }),
      action('BIBLE_BOOKS_FAILED', { bibleId, error }),
    )

    expect(getBibleById(state, bibleId)?.copyright).toMatchObject({
      copyrights: [{ type: 'text_plain', copyright: 'Public domain' }],
      state: { loading: false, error },
    })
    expect(getOrderedBooks(state, bibleId)).toMatchObject([
      { id: 'GEN', hasText: true, hasAudio: false },
      { id: 'JHN' },
      { id: 'TOB' },
    ])
    expect(state.bibles.books[bibleId]?.state).toMatchObject({ loading: false, error })
  })
})

describe('the two places', () => {
  const chosen = setUserBible({ bibleId })
  const languageChange = action('BIBLE_DEFAULTS_START', { shouldSetMyBible: true })
  const defaults = action('BIBLE_DEFAULTS_SUCCESS', {
    defaults: { audio: 'SPAR60', text: 'SPABDA', video: 'PORVID' },
    iso6391: 'es',
  })

  it.each<[string, Action[], object]>([
    [
      'My Bible follows the reader within the same Bible',
      [
        chosen,
        setDetailBible({ bibleId, bookId: 'ROM', chapter: '8', verse: 28, shouldPlay: true }),
      ],
      { user: { bookId: 'ROM', chapter: 8 }, detail: { chapter: 8, verse: 28, shouldPlay: true } },
    ],
    [
      'My Bible stays when the reader is in another Bible',
      [chosen, setDetailBible({ bibleId: 'SPAR60', bookId: 'ROM', chapter: 8 })],
      { user: { bibleId, bookId: 'MAT', chapter: 1 } },
    ],
    [
      "the first defaults leave a link's Bible in the reader",
      [setDetailBible({ bibleId }), defaults],
      { user: { bibleId: 'SPAR60' }, detail: { bibleId } },
    ],
    [
      'an empty value clears nothing',
      [
        setDetailBible({ bibleId, chapter: 3, verse: 16, shouldPlay: true }),
        setDetailBible({ bibleId: '', bookId: 'JHN', chapter: 0, verse: 'x' }),
      ],
      { detail: { bibleId, bookId: 'JHN', chapter: 3, verse: 16, shouldPlay: false } },
    ],
    ['a reader without a Bible gets none from a choice', [chosen], { detail: { bibleId: null } }],
    [
      'the reader changes version with My Bible and keeps its place',
      [
        setDetailBible({ bibleId: 'SPAR60', bookId: 'ROM' }),
        setUserBible({ bibleId, bookId: 'GEN' }),
      ],
      { detail: { bibleId, bookId: 'ROM' } },
    ],
    [
      'the defaults fill an empty My Bible',
      [defaults],
      { user: { bibleId: 'SPAR60' }, detail: { bibleId: 'SPAR60' }, recentVersions: [] },
    ],
    [
      'the defaults leave a chosen Bible alone',
      [chosen, defaults],
      { user: { bibleId, displayLanguageDefaultBible: 'SPAR60' } },
    ],
    [
      'the defaults replace it when asked',
      [chosen, languageChange, defaults],
      { user: { bibleId: 'SPAR60' } },
    ],
    [
      'the open reader keeps the Bible that is being read',
      [
        setDetailBible({ bibleId }),
        languageChange,
        { ...defaults, payload: { ...defaults.payload, isReading: true } },
      ],
      { user: { bibleId: 'SPAR60' }, detail: { bibleId } },
    ],
  ])('%s', (_, actions, expected) => {
    expect(stateAfter(...actions).bibles).toMatchObject(expected)
  })

  it('remembers the last ten versions, each once', () => {
    const choices = [...'ABCDEFGHIJKE'].map((id) => setUserBible({ bibleId: id }))
    expect(stateAfter(...choices).bibles.recentVersions.join('')).toBe('EKJIHGFDCB')
  })

  it('keeps My Bible and its chapter through a cache reset, but not the verse', () => {
    const { bibles } = stateAfter(
      setUserBible({ bibleId, bookId: 'JHN', chapter: 3, verse: 16 }),
      action('LANGUAGE_BIBLES_SUCCESS', { id: 'eng', bibles: [bible(bibleId)] }),
      action('RESET_CACHE'),
    )

    expect(bibles.user).toMatchObject({ bibleId, bookId: 'JHN', chapter: 3 })
    expect(bibles.user.verse).toBeUndefined()
    expect(bibles.languageBibles).toEqual({})
  })
})
