import { setUpTestClient } from '../testClient'

const { json, status } = setUpTestClient()
const get = <T = { data: object[] }>(path: string) => json<T>(`GET /hlx/api/${path}`)

it.each([
  ['languages', 64, 64, 1],
  ['languages?page=3&limit=25&language_name=', 14, 64, 3],
  ['languages?page=4&limit=25', 0, 64, 3],
  ['languages?country=KR', 2, 2, 1],
  ['languages?country=', 0, 0, 1],
  ['languages?country_code=&video_only=true', 3, 3, 1],
  ['languages/search/ANGLAIS?page=1&limit=15', 1, 1, 1],
  ['languages/search/a%2Fb%25', 0, 0, 1],
  ['countries?page=5&limit=50', 50, 250, 5],
  ['bibles?language_code=spa&page=3&limit=25', 10, 60, 3],
  ['bibles/search/esv', 1, 1, 1],
  ['bibles/search/book', 0, 0, 1],
])('paginates %s', async (path, count, total, pages) => {
  expect(await get(path)).toMatchObject({
    data: { length: count },
    meta: { pagination: { count, total, total_pages: pages, last_page: pages } },
  })
})

it.each([
  ['bibles/ENGJXR/book', 66, { book_id: 'GEN', verses_count: { 0: { chapter: 1, verses: 31 } } }],
  ['bibles/filesets/ENGKJVO_ET/PSA/119', 176, { verse_start: 1, chapter: 119 }],
  ['bibles/filesets/SPABDAN_ET/JHN/3', 36, { book_name: "['Juan']" }],
  ['bibles/filesets/ENGJXRN2SA/JHN/3', 1, { duration: 308, path: /stream.*3\.m3u8$/ }],
  ['bibles/filesets/ENGJXRN_TF/JHN/3', 1, { path: /text\/ENGJXR\/JHN\/3\.html$/ }],
  ['bibles/filesets/ENGJXRP2DV', 6, { book_id: 'MRK', path: /bible\/filesets.*mp4$/ }],
  ['timestamps/ENGJXRN2SA/JHN/1', 51, { verse_start: '1', timestamp: 3 }],
  ['download/ENGJXRN2SA/JHN/2', 1, { duration: 78, path: /audio.*2\.mp3$/ }],
  ['download/ENGKJVN1DA/JHN/', 21, { chapter_start: 1 }],
  ['download/ENGKJVN_ET/JHN', 879, { chapter: 1, verse_start: 1 }],
])('responds to %s', async (path, length, fields: Record<string, unknown>) => {
  const first = { ...fields }
  if (first.path instanceof RegExp) first.path = expect.stringMatching(first.path)
  expect((await get(path)).data).toMatchObject({ length, 0: first })
})

it.each([
  'bibles/filesets/SPABDAN_ET/JHN/4',
  'bibles/filesets/ENGJXRN_ET/GEN/1',
  'bibles/filesets/ENGJXRN_ET/JHN/22',
  'timestamps/DEUAUDN1DA/JHN/1',
])('has no content at %s', async (path) => {
  expect(await get(path)).toEqual({ data: [] })
})

it.each([
  ['bibles/NOSUCH', 404],
  ['bibles/filesets/ENGJXRN_ET/JHN/three', 404],
  ['bibles/filesets/media/types', 404],
  ['download/list', 404],
  ['download/SPABDAN_ET', 404],
  ['download/ENGASVN_ET/JHN/1', 404],
  ['bibles/search/%E0%A4%A', 200],
  ['bibles?page=0', 422],
  ['search?fileset_id=ENGJXR', 422],
])('responds to %s with %i', async (path, expected) => {
  expect(await status(`GET /hlx/api/${path}`)).toBe(expected)
})

it('finds text in the chosen books, in their order', async () => {
  expect(await get('search?fileset_id=ENGJXR&query=SHEPHERD&book_id=HEB,JHN')).toMatchObject({
    verses: { data: ['JHN', 'JHN', 'JHN', 'JHN', 'JHN', 'HEB'].map((book_id) => ({ book_id })) },
  })
})

it('tells which passages have audio', async () => {
  const body = [
    { fileset_id: 'SPAR60N2SA', book_id: 'JHN', chapter_start: 3, verse_start: 16 },
    { fileset_id: 'SPAR60N2SA', book_id: 'PSA', chapter_start: 23 },
    { book_id: 'JHN', chapter_start: 3 },
  ]
  expect(await json('POST /hlx/api/bibles/filesets/check/types', { body })).toEqual(
    body.map(({ fileset_id }, n) => ({ fileset_id, has_audio: n === 0 })),
  )
})
