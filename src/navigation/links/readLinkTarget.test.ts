import { readLinkTarget } from './readLinkTarget'

const read = (type: string, params: unknown) =>
  readLinkTarget({ type, params: JSON.stringify(params) })
const chapter = { bibleId: 'ENGJXR', bookId: 'JHN', chapter: 3 }

it.each([
  [
    'chapter',
    { ...chapter, chapter: '3', verse: null, lastRoute: 'ACCOUNT' },
    'CHAPTER_DETAIL',
    chapter,
  ],
  [
    'plan',
    { planId: 58, user: { id: 1001, name: 'Ann Lee', email: 'ann@example.org' } },
    'DISCOVER_PLAN_DETAILS',
    { planId: '58', user: { id: 1001, name: 'Ann Lee' } },
  ],
  [
    'playlist',
    { playlistId: '7', title: 'Hope', isCollection: true },
    'DISCOVER_PLAYLIST_DETAILS',
    { playlistId: '7', title: 'Hope' },
  ],
  [
    'video_detail',
    { filmType: 'JESUS_FILM', iso: 'eng', bibleId: null },
    'DISCOVER_FILM_DETAIL',
    { filmType: 'JESUS_FILM', iso: 'eng' },
  ],
  [
    'video',
    { film: { fileName: 'https://films.example/1.m3u8', fileset: { id: 'ENGJXRP2DV' } } },
    'VIDEO_SCREEN',
    { film: { path: 'https://films.example/1.m3u8', filesetId: 'ENGJXRP2DV' } },
  ],
])('takes only the known fields of a %s link', (type, params, routeName, kept) => {
  expect(read(type, params)).toEqual([routeName, kept])
})

const film = { path: 'https://films.example/1.m3u8' }

it.each([
  ['chapter', { ...chapter, title: { text: 'John 3' }, verse: -1 }, chapter],
  ['playlist', { playlistId: '7', user: { id: 'ann', name: 'Ann Lee' } }, { playlistId: '7' }],
  ['video', { film: { ...film, thumbnail: 'https://films.example/Mark 1.jpg' } }, { film }],
  ['video', { film: { ...film, thumbnail: 'javascript:1' } }, { film }],
])('opens a %s link without an unusable detail', (type, params, kept) => {
  expect(read(type, params)?.[1]).toEqual(kept)
})

it.each([
  ['an unknown type', 'account', {}],
  ['parameters that are no record', 'plan', ['58']],
  ['a missing id', 'playlist', { title: 'Hope' }],
  ['an id that is a path', 'chapter', { ...chapter, bookId: '../JHN' }],
  ['an id that carries a query', 'plan', { planId: '58?api_token=x' }],
  ['a chapter that is no whole number', 'chapter', { ...chapter, chapter: 3.5 }],
  ['a negative chapter', 'chapter', { ...chapter, chapter: -1 }],
  ['an unknown film', 'video_detail', { filmType: 'constructor' }],
  ['a film on the device', 'video', { film: { path: 'file:///data/secret.mp4' } }],
])('rejects a link with %s', (_, type, params) => {
  expect(read(type, params)).toBeUndefined()
})

it('rejects parameters that are not JSON', () => {
  expect(readLinkTarget({ type: 'plan', params: '{planId' })).toBeUndefined()
})
