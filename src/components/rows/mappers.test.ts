import { createState } from '@/core/loadState'
import type { WireBible } from '@/core/records/bible'

import { getMappedBookmarks, getMappedHighlights, getMappedNotes } from './annotationRows'
import { getMappedBibles, getMappedLanguages } from './catalogueRows'
import { getMappedGospelFilms, getMappedJesusFilms } from './filmRows'
import { getMappedPlans } from './planRows'
import { getMappedPlaylistItems } from './playlistItemRows'
import { getMappedPlaylists } from './playlistRows'

const titles = (rows: { title: string }[]) => rows.map(({ title }) => title)

describe('Bibles', () => {
  const bible = (abbr: string, fields?: Partial<WireBible>): WireBible => ({
    abbr,
    name: abbr,
    language: 'Some language',
    iso: abbr.slice(0, 3).toLowerCase(),
    filesets: {},
    ...fields,
  })

  it('leave out the blacklisted, the empty and English ones that are not offered', () => {
    const bibles = ['ENGKJV', 'ENGWEB', 'KORSYS', 'SPAR60'].map((abbr) => bible(abbr))
    const rows = getMappedBibles([...bibles, bible('FRALSG', { filesets: undefined })])
    expect(titles(rows)).toEqual(['ENGKJV', 'SPAR60'])
  })

  it('read what they offer from their filesets', () => {
    const hlxProd = [{ id: 'SPAR60N2DA', type: 'audio_drama', size: 'NT' } as const]
    const [row] = getMappedBibles([bible('SPAR60', { vname: 'Reina', filesets: { hlxProd } })])
    expect(row).toMatchObject({ title: 'Reina', description: { audio: true, text: false } })
  })
})

it.each([
  ['espanol', ['Spanish']],
  ['ESPAÑOL', ['Spanish']],
  ['spanisch', ['Spanish']],
  ['한국', ['Korean']],
  ['(', []],
  ['', ['Spanish', 'Korean']],
])('the language filter %j finds %j', (query, found) => {
  const languages = [
    {
      name: 'Spanish',
      autonym: 'Español',
      filesets: 2,
      translations: { de: [{ name: 'Spanisch' }] },
    },
    { name: 'Korean', autonym: '한국어', filesets: 0, jesusFilmId: 7 },
    { name: 'Spanish Sign Language', autonym: 'Español', filesets: 0 },
  ].map((fields, id) => createState({ id, iso: 'xxx', bibles: 1, ...fields }))
  expect(titles(getMappedLanguages(languages, query))).toEqual(found)
})

describe('playlists', () => {
  it('sort with missing values last, reverse, and hide drafts', () => {
    const playlists = [
      { id: 1, name: 'Unknown length' },
      { id: 2, name: 'Long', verses: 10 },
      { id: 3, name: 'Short', verses: 9 },
      { id: 4, name: 'Draft', draft: true },
    ]
    const sorted = getMappedPlaylists<(typeof playlists)[number] & { verses?: number }>(playlists, {
      sortValue: 'verses',
    })
    expect(titles(sorted)).toEqual(['Short', 'Long', 'Unknown length'])
    const reversed = getMappedPlaylists(playlists, { reverse: true })
    expect(titles(reversed)).toEqual(['Short', 'Long', 'Unknown length'])
    expect(playlists[0]?.id).toBe(1)
  })

  it.each([
    [0, 60, ''],
    [1, 0, '1 Verse'],
    [12, 3900, '12 Verses • \u200e1 hr, 5 min'],
  ])('of %i verses and %i seconds read %j', (verses, totalDuration, text) => {
    const [row] = getMappedPlaylists([{ id: 1, name: 'Hope', verses, totalDuration }])
    expect(row?.description).toBe(text)
  })
})

it.each([
  [{}, 'PLAN', '5 Days'],
  [{ percentageCompleted: 40, days: [{}] }, 'PLAN_IN_PROGRESS', '1 Day'],
  [{ playedTracks: ['1'], days: [] }, 'PLAN_IN_PROGRESS', '5 Days'],
  [{ percentageCompleted: 100, playedTracks: ['1'] }, 'CHECK', '5 Days'],
])('a plan with %j is a %s of %s', (fields, type, description) => {
  const [row] = getMappedPlans([{ id: '1', name: 'Hope', totalDays: 5, ...fields }])
  expect(row).toMatchObject({ type, description })
})

describe('annotations', () => {
  const place = { id: 1, bibleId: 'ENGJXR', bookId: 'JHN', bookName: 'John', chapter: 3 }
  const range = { ...place, verseStart: 16, verseEnd: 18 }

  it('are found by their text and by the version as it is shown', () => {
    const notes = getMappedNotes([{ ...range, notes: 'Loved' }], { filterText: 'love' })
    expect(titles(notes)).toEqual(['John 3:16-18 • ESV'])
    const bookmarks = getMappedBookmarks([{ ...range, verse: 16 }], { filterText: 'esv' })
    expect(bookmarks).toMatchObject([{ title: 'John 3:16', description: 'JXR' }])
  })

  it('are filtered by colour, whatever its case', () => {
    const highlights = ['#FFC445', '#7FD713'].map((highlightedColor) => ({
      ...range,
      highlightedColor,
    }))
    expect(getMappedHighlights(highlights, { color: '#ffc445' })).toMatchObject([
      { color: '#FFC445' },
    ])
  })
})

describe('playlist items', () => {
  const passage = { bookId: 'JHN', chapterStart: 3, chapterEnd: 3, verseStart: 16, verseEnd: 16 }

  it.each([
    ['ENGKJVN2DA16', { type: 'VERSE', isTextOnly: false, actionItem: 'control' }],
    ['ENGKJVN2SA', { type: 'VERSE', isTextOnly: false, actionItem: 'control' }],
    ['ENGKJVP2DV', { type: 'VIDEO', isTextOnly: false, actionItem: 'control' }],
    ['SPABDA', { type: 'VERSE', isTextOnly: true, actionItem: false }],
  ])('of the fileset %s are %j', (filesetId, row) => {
    const items = [{ ...passage, filesetId }]
    expect(getMappedPlaylistItems({ items, renderActionItem: () => 'control' })).toMatchObject([
      row,
    ])
  })

  it('give each stored item to one temporary item only, and select by id', () => {
    const rows = getMappedPlaylistItems({
      items: ['1', '2'].map((id) => ({ ...passage, id })),
      temporaryItems: [passage, passage, passage],
      isCurrentPlaylist: true,
      currentPlaylistItemId: 2,
    })
    expect(rows).toMatchObject([
      { id: '1', isSelected: false, available: true },
      { id: '2', isSelected: true, available: true },
      { id: undefined, isSelected: false, available: false },
    ])
  })

  it('are available offline only with their text', () => {
    const items = [
      { ...passage, id: '1' },
      { ...passage, id: '2', verseText: ['For God'] },
    ]
    const rows = getMappedPlaylistItems({ items, isConnected: false })
    expect(rows.map(({ available }) => available)).toEqual([false, true])
  })
})

it('film clips without a file are left out, the others described', () => {
  const gospel = {
    bookId: 'MAT',
    bookName: '[Matthew]',
    chapterStart: 5,
    verseStart: 1,
    verseEnd: 12,
  }
  expect(
    getMappedGospelFilms([
      { ...gospel, duration: 65 },
      { ...gospel, empty: true },
    ]),
  ).toMatchObject([{ title: 'Matthew 5:1-12', description: '1:05' }])

  const chapters = [
    { chapter: '1', verses: '1-4' },
    { chapter: '2', verses: 7 },
  ]
  const books = [{ id: 'LUK', bookName: 'Luke', chapters }]
  const rows = getMappedJesusFilms([
    { path: 'a.m3u8', books },
    { path: 'b.m3u8', books: [], shortDescription: 'The end' },
    { path: '', books },
  ])
  expect(rows.map(({ description }) => description)).toEqual(['Luke 1: 1-4, 2: 7', 'The end'])
})
