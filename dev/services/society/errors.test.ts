import { setUpTestClient } from '../testClient'

const { status } = setUpTestClient()
const passage = { fileset_id: 'ENGJXRN2SA', book_id: 'JHN', chapter_start: 3 }

type Case = [method: string, path: string, as: string, status: number, body?: unknown]

const rights: Case[] = [
  ['GET', 'users/1001/notes', '', 401],
  ['GET', 'users/1001/notes', 'old', 401],
  ['GET', 'users/1001/notes', 'ben', 403],
  ['GET', 'users/1002/notes/77', 'ben', 404],
  ['DELETE', 'users/1002/highlights/501', 'ben', 404],
  ['PUT', 'users/1001', 'ben', 403],
  ['GET', 'accounts?user_id=1001', 'ben', 403],
  ['DELETE', 'accounts', 'ben', 403, { user_id: 1001, provider_id: 'google' }],
  ['POST', 'token/validate', 'old', 401],
  ['POST', 'login', '', 401, { email: 'society@example.org' }],
  ['POST', 'login', '', 401, { social_provider_id: 'google', social_provider_user_id: 'g-555' }],
  ['GET', 'playlists?featured=false', '', 401],
  ['GET', 'playlists?featured=true', '', 200],
  ['GET', 'playlists?featured=true', 'old', 401],
  ['GET', 'playlists/601', '', 200],
  ['GET', 'playlists/702', 'ann', 403],
  ['GET', 'playlists/702', 'ben', 200],
  ['GET', 'playlists/item/7021/text', '', 403],
  ['PUT', 'playlists/701', 'ann', 403],
  ['POST', 'playlists/901/item', 'ben', 403, passage],
  ['POST', 'playlists/901/item', 'ann', 200, passage],
  ['DELETE', 'plans/70', 'ann', 403],
  ['POST', 'plans/71/day', 'ann', 403, { days: 1 }],
  ['POST', 'plans/day/711/complete', 'ann', 200],
  ['POST', 'personal_witnessing/watched', '', 401, { content_id: 1 }],
]

const badInput: Case[] = [
  ['POST', 'login', '', 400, '{"email":'],
  ['POST', 'login', '', 422, 'null'],
  ['POST', 'users/password/email', '', 404, { email: 'nobody@example.org' }],
  ['POST', 'user_track/', 'ann', 404],
  ['PUT', 'users/1001', 'ann', 422, { email: 'ben@example.org' }],
  ['POST', 'users/1001/notes', 'ann', 422, { notes: 'No place' }],
  ['DELETE', 'users/1001/notes/temp-12', 'ann', 404],
  ['POST', 'playlists', 'ann', 422, { name: ' ' }],
  ['POST', 'playlists/601/item', 'ann', 422, { ...passage, fileset_id: 'FILESET_NOT_FOUN' }],
  ['POST', 'playlists/601/item', 'ann', 422, [{ ...passage, verse_start: 37 }]],
  ['PUT', 'playlists/601', 'ann', 422, { external_content: 'javascript:alert(1)' }],
  ['PUT', 'playlists/601', 'ann', 422, { items: '6011,temp-1' }],
  ['POST', 'plans', 'ann', 422, { name: 'Long', days: '1095' }],
  ['POST', 'plans/58/start', 'ann', 422, { start_date: '2024-02-30' }],
  ['GET', 'plans?sort_by=colour', 'ann', 422],
  ['GET', 'bibles/DEUAUD/follow_jesus_verses', '', 404],
]

it.each(
  [...rights, ...badInput].map(([method, path, as, code, body]) => ({
    method,
    path,
    as,
    code,
    body,
  })),
)('responds to $method $path by "$as" with $code', async ({ method, path, as, code, body }) => {
  expect(await status(`${method} /society/api/${path}`, { as, body })).toBe(code)
})
