import type { Playlist } from '../society/records'
import { createdAt, range } from '../values'
import { ANN, BEN, SAMPLE_TIME, SOCIETY } from './users'

/** Without verses it is the whole chapter; without a last verse, a single one. */
export type Reading = [
  fileset: string,
  book: string,
  chapter: number,
  first?: number,
  last?: number,
]

export const NT = 'ENGJXRN2SA'
export const OT = 'ENGJXRO2SA'

/** The items of playlist 601 get the ids 6011, 6012 and so on. */
export const samplePlaylist = (
  id: number,
  name: string,
  ownerId: number,
  readings: Reading[],
  traits: Partial<Playlist> = {},
): Playlist => ({
  id,
  name,
  ownerId,
  draft: false,
  externalContent: null,
  ...createdAt(SAMPLE_TIME),
  items: readings.map(([filesetId, bookId, chapter, first, last], n) => ({
    id: id * 10 + n + 1,
    filesetId,
    bookId,
    chapter,
    verses: first ? { first, last: last ?? first } : undefined,
  })),
  ...traits,
})

const featured = (id: number, name: string, readings: Reading[], featuredIn = 'eng') =>
  samplePlaylist(id, name, SOCIETY, readings, { featuredIn })

export const samplePlaylists = (): Playlist[] => [
  featured(501, 'The Last Week', [
    [NT, 'JHN', 3, 16, 17],
    [NT, 'JHN', 12, 12, 13],
    [NT, 'LUK', 22, 19, 20],
    [NT, 'LUK', 24, 5, 6],
    [NT, 'JHN', 3, 16, 17],
  ]),
  featured(502, 'One Reading', [['ENGJXRN2DA', 'JHN', 1, 12]]),
  featured(503, 'Sample 3', [
    [NT, 'MAT', 5, 3],
    ['ENGKJVN1DA', 'MAT', 5, 3],
  ]),
  ...range(4, 23).map((n) => featured(500 + n, `Sample ${n}`, [[NT, 'MAT', 5, n]])),
  featured(530, 'Muestra', [['SPAR60N2SA', 'JHN', 3, 16, 17]], 'spa'),
  samplePlaylist(601, 'alpha of love', ANN, [
    [NT, 'JHN', 3, 16, 18],
    [NT, '1CO', 13, 4, 7],
  ]),
  samplePlaylist(602, 'Zeta', ANN, [
    [NT, 'JHN', 1, 1, 2],
    ['ENGJXRN_ET', 'ROM', 8, 28],
    [NT, 'PHP', 4, 6, 7],
  ]),
  samplePlaylist(603, 'Empty', ANN, []),
  samplePlaylist(604, 'Chapters', ANN, [
    [NT, 'JHN', 3],
    [OT, 'PSA', 23],
  ]),
  samplePlaylist(701, 'Walk', BEN, [
    [NT, 'JHN', 8, 12],
    [OT, 'MIC', 6, 8],
  ]),
  samplePlaylist(702, 'Unfinished', BEN, [[NT, 'GAL', 5, 25]], { draft: true }),
  // Ben's list has a second page, and at its end a very long playlist.
  ...range(1, 22).map((n) => samplePlaylist(710 + n, `Study ${n}`, BEN, [[NT, 'MAT', 6, n]])),
  samplePlaylist(
    750,
    'Two Hundred',
    BEN,
    range(0, 199).map((n) => [NT, 'JHN', 1 + Math.floor(n / 20), 1 + (n % 20)]),
  ),
]

export const sampleCollections = [
  { id: 11, language: 'en', name: 'Easter', picture: 'crosses.jpg', playlistIds: [501, 502] },
  {
    id: 12,
    language: 'en',
    name: 'Words for the Long Road Through Every Season of Life, Read in Two Translations',
    picture: 'path.jpg',
    playlistIds: [503],
  },
  { id: 13, language: 'en', name: 'Coming Soon', picture: 'mountains.jpg', playlistIds: [] },
  { id: 21, language: 'es', name: 'Pascua', picture: 'crosses.jpg', playlistIds: [530] },
]
