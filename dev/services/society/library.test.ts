import { setUpTestClient } from '../testClient'

const client = setUpTestClient()

const send = <T = { id: number }>(request: string, body?: unknown, as = 'ann') =>
  client.json<T>(request.replace(' ', ' /society/api/'), { as, body })
const withIds = (...ids: number[]) => ids.map((id) => ({ id }))

describe('lists', () => {
  it.each([
    ['users/1001/bookmarks?page=3', [41]],
    ['users/1001/notes?limit=2', [116, 115]],
    ['users/1001/notes?sort_by=updated_at&sort_dir=desc&page=40&limit=1', [81]],
    ['users/1001/highlights?bible_id=ENGJXR&book_id=JHN&chapter=3', [501, 502, 503]],
    ['users/1001/highlights?color=rgba(255,196,69,1),%2304D2E7', [501, 502, 504, 509, 510, 512]],
    ['users/1001/highlights?color=&search_text=SHEPHERD', [504]],
    ['playlists?featured=false', [601, 602, 603, 604, 701]],
    ['playlists?featured=true&iso=eng&page=2', [521, 522, 523]],
    ['plans?featured=false&sort_by=name&sort_dir=asc', [71, 99, 59, 58, 100, 57]],
    ['collections?language_code=es', [21]],
  ])('%s', async (path, ids) => {
    expect(await send(`GET ${path}`)).toMatchObject({ data: withIds(...ids) })
  })

  it("searches only the requesting user's library", async () => {
    const none = { bookmarks: [], highlights: [], notes: [], plans: [], playlists: [] }
    expect(await send('GET search/library?query=love')).toMatchObject({
      plans: withIds(58),
      playlists: withIds(601),
    })
    expect(await send('GET search/library?query=love', {}, '')).toEqual(none)
  })

  it.each([
    ['1%20john/1/9', 1],
    ['psalm/23?testament=oldTestament', 6],
    ['JHN/3?testament=oldTestament', 0],
  ])('finds the verses of %s', async (place, length) => {
    expect(await send(`GET verse_search/ENGJXR/${place}`)).toMatchObject({
      verses: { data: { length } },
    })
  })
})

it('takes an annotation from a long query, overlaid by the body', async () => {
  const text = 'word'.repeat(20_000)
  const place = 'bible_id=ENGJXR&book_id=ROM&chapter=8'
  const highlights = `users/1001/highlights?${place}`
  await send(`POST ${highlights}&verse_start=1&verse_text=${text}&highlighted_color=red`, {
    id: 'temp-1',
    highlighted_color: 'rgba(4,210,231,1)',
  })
  expect(await send(`GET ${highlights}&prefer_color=hex`)).toMatchObject({
    data: [{ chapter: 8, verse_end: 1, verse_text: text, highlighted_color: '#04d2e7' }],
  })
})

it('edits and removes a note', async () => {
  await send('PUT users/1001/notes/77', { notes: 'Changed', chapter: 9 })
  expect(await send('GET users/1001/notes/77')).toMatchObject({ notes: 'Changed', chapter: 3 })
  await send('DELETE users/1001/notes/77')
  await expect(send('DELETE users/1001/notes/77')).rejects.toThrow('404')
})

it('fills in the items of a new playlist', async () => {
  const chapter = { id: 6011, fileset_id: 'ENGJXRN2SA', book_id: 'JHN', chapter_start: 2 }
  const items = [{ ...chapter, verse_start: '4', verse_end: 5 }, chapter]
  const { id } = await send('POST playlists', { name: 'New', items })
  expect(await send(`GET playlists/${id}?show_text=true`)).toMatchObject({
    verses: 27,
    total_duration: 84,
    items: [
      { full_chapter: false, verse_text: { length: 2 }, item_timestamps: { 4: 0, 5: 3 } },
      { full_chapter: true, verse_start: null, verse_end: null, item_timestamps: { 1: 3 } },
    ],
  })
})

it.each([
  [{ name: 'New', items: '6023,6021' }, 'New', [6023, 6021]],
  [{ name: 'New', items: '-1' }, 'New', []],
  [{}, '', []],
])('updates a playlist to exactly %j', async (body, name, ids) => {
  expect(await send('PUT playlists/602', body)).toMatchObject({ name, items: withIds(...ids) })
})

it.each([
  [602, 'ENGKJV', ['ENGKJVN1DA', 'ENGKJVN_ET', 'ENGKJVN1DA']],
  [604, 'SPAR60', ['SPAR60N2SA']],
  [502, 'ENGJXR', ['ENGJXRN2DA']],
])('copies playlist %i into %s as a draft', async (id, bible, filesets) => {
  expect(await send(`GET playlists/${id}/translate?bible_id=${bible}`)).toMatchObject({
    draft: true,
    items: filesets.map((fileset_id) => ({ fileset_id })),
  })
})

it('counts the progress of a plan for the requesting user alone', async () => {
  const progress = async (as?: string) =>
    (await send<{ percentage_completed: number }>('GET plans/58', {}, as)).percentage_completed

  await send('POST playlists/item/9021/complete')
  expect(await progress()).toBe(0)
  await send('POST playlists/item/9022/complete')
  expect([await progress(), await progress('ben')]).toEqual([50, 0])
  await send('POST plans/day/581/complete')
  await send('POST plans/58/start', { start_date: '2024-05-01' })
  expect(await progress()).toBe(100)
  expect(await send('POST plans/58/reset', { start_date: '2024-06-01' })).toMatchObject({
    plan: { start_date: '2024-06-01', percentage_completed: 0 },
  })
})

it('adds, orders and drops the days of a plan', async () => {
  const [added] = await send<{ id: number }[]>('POST plans/58/day', { days: 1 })
  expect(await send(`PUT plans/58?days=${added?.id},581`)).toMatchObject({
    total_days: 2,
    days: [{ playlist: { name: 'Day 3' } }, { id: 581 }],
  })
})

it('keeps the copy of a plan private until it is saved', async () => {
  const copy = await send('GET plans/59/translate?bible_id=SPAR60', {}, 'cleo')
  expect(copy).toMatchObject({
    translated_percentage: 66,
    translation_data: { length: 4, 0: [{ translation_item: { fileset_id: 'SPAR60N2SA' } }] },
  })
  await expect(send(`GET plans/${copy.id}`)).rejects.toThrow('403')
  expect(await send('GET plans', {}, 'cleo')).toMatchObject({ total: 0 })
  await send(`POST plans/${copy.id}/draft?draft=false`, {}, 'cleo')
  expect(await send('GET plans', {}, 'cleo')).toMatchObject({ data: withIds(copy.id) })
})
