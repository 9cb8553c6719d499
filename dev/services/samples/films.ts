export interface GospelClip {
  book: string
  bookName: string
  chapter: number
  verses: [first: number, last: number]
  /** A clip without one is sent as `empty`. */
  picture?: string
  /** Served as an HLS stream instead of a file. */
  isStream?: boolean
}

const ofJohn = (bookName: string): GospelClip[] => [
  { book: 'JHN', bookName, chapter: 1, verses: [1, 18], picture: 'sunrise.jpg' },
  { book: 'JHN', bookName, chapter: 3, verses: [1, 21], picture: 'mountains.jpg' },
]

export const gospelClips: Record<string, GospelClip[]> = {
  ENGJXRP2DV: [
    { book: 'MRK', bookName: '[Mark]', chapter: 1, verses: [1, 15], picture: 'path.jpg' },
    {
      book: 'MRK',
      bookName: '[Mark]',
      chapter: 1,
      verses: [16, 45],
      picture: 'boat.jpg',
      isStream: true,
    },
    { book: 'MRK', bookName: '[Mark]', chapter: 2, verses: [1, 28], picture: 'mountains.jpg' },
    { book: 'LUK', bookName: 'Luke', chapter: 1, verses: [1, 25], picture: 'sunrise.jpg' },
    { book: 'LUK', bookName: 'Luke', chapter: 2, verses: [1, 1] },
    { book: 'LUK', bookName: 'Luke', chapter: 2, verses: [2, 20], picture: 'stable.jpg' },
  ],
  SPAR60P2DV: ofJohn('Juan'),
  SPABDAP2DV: ofJohn('Juan'),
  PORVIDP2DV: ofJohn('João'),
}

export interface JesusFilm {
  id: number
  iso: string
  name: string
  /** Clip id → book → chapter → verse numbers. */
  verses?: Record<string, Record<string, Record<number, number[]>>>
  clips: { id: string; title: string; description: string; picture: string }[]
}

const opening = {
  6101: { Luke: { 1: [1, 2, 3, 4] } },
  6102: { Luke: { 2: [1, 2, 3, 4, 5, 6, 7] }, Matt: { 2: [1] } },
}

export const englishJesusFilm: JesusFilm = {
  id: 529,
  iso: 'eng',
  name: 'English',
  verses: { ...opening, bonus_1: { Acts: { 1: [8] } }, 6199: { Luke: { 24: [50] } } },
  clips: [
    { id: '6101', title: 'The Beginning', description: 'First clip.', picture: 'sunrise.jpg' },
    { id: '6102', title: 'Birth of Jesus', description: 'Second clip.', picture: 'stable.jpg' },
    { id: 'bonus_1', title: 'Bonus', description: 'Third clip.', picture: 'boat.jpg' },
  ],
}

export const jesusFilms: JesusFilm[] = [
  englishJesusFilm,
  {
    id: 21046,
    iso: 'spa',
    name: 'Spanish',
    verses: opening,
    clips: [
      { id: '6101', title: 'El principio', description: 'Primer clip.', picture: 'sunrise.jpg' },
      { id: '6102', title: 'Nace Jesús', description: 'Segundo clip.', picture: 'stable.jpg' },
    ],
  },
  { id: 1106, iso: 'deu', name: 'German', clips: [] },
]
