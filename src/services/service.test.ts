import { type GlobalDialogOptions, registerDialog } from '@/core/dialog'
import { toFailure } from '@/core/failure'
import { setUpLocalServices } from '@dev/testing/localServices'

import { createApi } from './api'
import { service } from './service'
import { onSessionEnd } from './sessionEnd'

const services = setUpLocalServices()
const api = createApi(() => 'sample-token-ann')

const UNKNOWN = 'An unknown error occurred, please try again.'
let dialogs: GlobalDialogOptions[] = []
const shown = () => dialogs.map(({ supportingText }) => supportingText)

beforeEach(() => {
  dialogs = []
  registerDialog({ show: (options) => dialogs.push(options), hide() {} })
})

it.each([
  [403, { error: { message: 'Not yours' } }, 'Not yours', ['Not yours']],
  [422, { message: { a: ['x', 'y'], b: ['z'] } }, 'x,y\nz\n', ['x,y\nz\n']],
  [404, { message: 'Gone' }, 'Gone', []],
  [500, { message: 'SQL error' }, 'SQL error', [UNKNOWN]],
  [503, { detail: 'Down' }, UNKNOWN, [UNKNOWN]],
  [422, 'Not a record', UNKNOWN, [UNKNOWN]],
])('fails with status %i, and reports it of a write', async (status, body, message, texts) => {
  await services.addRule({ path: '*/plans/58', status, body, times: 2 })

  await expect(api.planGet(58)).rejects.toMatchObject({ code: status, message })
  expect(shown()).toEqual([])
  await expect(api.planDelete(58)).rejects.toMatchObject({ code: status, message })
  expect(shown()).toEqual(texts)
})

it('leads to the sign-in when even a quiet request is refused for its token, not at a wrong password', async () => {
  const endSession = jest.fn()
  const unsubscribe = onSessionEnd(endSession)
  await expect(api.userDelete({ password: 'wrong' })).rejects.toMatchObject({ code: 401 })
  dialogs.at(-1)?.onConfirm?.()
  expect(endSession).not.toHaveBeenCalled()

  const expired = createApi(() => 'sample-token-old')
  await expect(expired.noteGet(1001, 77)).rejects.toMatchObject({ code: 401 })
  dialogs.at(-1)?.onConfirm?.()
  expect(endSession).toHaveBeenCalled()
  unsubscribe()
})

it('fails without a dialog, a status or the URL when there is no response', async () => {
  await services.setOffline(true)

  const error: unknown = await api.planGet(58).catch((thrown: unknown) => thrown)

  expect(error).toEqual(new Error('Network request failed'))
  expect(error).not.toHaveProperty('code')
  expect(shown()).toEqual([])
})

it.each([200, 401, 403, 404, 511])(
  "takes a hotel's login page with status %i for no response",
  async (status) => {
    await services.addRule({ path: '*/notes/77', status, html: '<h1>Welcome, dear guest</h1>' })

    const error: unknown = await api.noteDelete(1001, 77).catch((thrown: unknown) => thrown)

    expect(error).toBeInstanceOf(Error)
    expect(error).not.toHaveProperty('code')
    expect(shown()).toEqual([])
  },
)

it('takes an error in the response to the start of a plan for a failure', async () => {
  await services.addRule({ path: '*/plans/58/start', body: { error: { message: 'Not yours' } } })
  await expect(api.planStart({ planId: 58, startDate: '2030-01-30' })).rejects.toThrow()
})

const PAGE = '<!DOCTYPE html><h1>Blocked</h1>'
const REFUSAL = '{"message":"Not yours"}'

it.each([
  // Over HTTPS a status counts whatever the body, except for a page with 403.
  ['PUT', 422, PAGE, 422, 1],
  ['GET', 403, PAGE, 'no response', 0],
  ['POST', 401, '', 401, 1],
  ['GET', 404, 'Not found', 404, 0],
  ['DELETE', 502, PAGE, 502, 1],
  // A page is no success, while any other body is.
  ['PUT', 200, PAGE, 'no response', 0],
  ['PUT', 200, 'Done', 'success', 0],
  ['DELETE', 200, '', 'success', 0],
  ['PUT', 200, '{"error":{"message":"Not yours"}}', 'no response', 0],
  // The offline queue sends a call again unless the service itself has refused it.
  ['queued PUT', 422, PAGE, 'no response', 0],
  ['queued POST', 422, 'Blocked', 'no response', 0],
  ['queued POST', 422, REFUSAL, 422, 1],
  ['queued DELETE', 422, PAGE, 'no response', 0],
  ['queued DELETE', 404, PAGE, 404, 0],
  ['queued PUT', 401, PAGE, 401, 0],
  ['queued PUT', 503, PAGE, 503, 0],
])(
  'a %s over HTTPS that gets status %i with "%s" ends with %s',
  async (call, status, text, end, dialogs) => {
    jest.spyOn(globalThis, 'fetch').mockResolvedValueOnce(new Response(text, { status }))
    const method = call.replace('queued ', '') as 'PUT'
    const isRepeated = call !== method
    const outcome = await service({ url: 'https://example.org/', method, isRepeated }).then(
      () => 'success',
      (error: unknown) => toFailure(error).code ?? 'no response',
    )
    expect([outcome, shown().length]).toEqual([end, dialogs])
  },
)

it('rejects a bad token and a fileset that cannot be downloaded without a dialog', async () => {
  await expect(api.validateToken({ apiToken: 'sample-token-old' })).rejects.toMatchObject({
    code: 401,
  })
  await services.addRule({ path: '*/download/*', status: 403 })
  expect(await api.filesetDownloadable('ENGJXRN_ET')).toBeUndefined()
  expect(shown()).toEqual([])
})

it('never mistakes an error page for a text', async () => {
  const page = {
    url: `${services.url}/media/text/ENGJXR/JHN/3.html`,
    schema: 'markup' as const,
    headers: { format: 'text' },
  }
  expect(await service(page)).toContain('JHN3_16')

  await services.addRule({ path: '/media/text/*', status: 404, html: '<h1>Not found</h1>' })
  await expect(service(page)).rejects.toThrow()
})

it.each(['1 John', 'a/b?c=d#e', '..'])(
  'keeps the typed book "%s" inside its segment',
  async (book) => {
    await api.verseSearch({ bibleId: 'ENGJXR', book, chapter: 3 })

    const [request] = await services.requests()
    expect(request?.path).toMatch(/^\/society\/api\/verse_search\/ENGJXR\/[^/]+\/3$/)
  },
)
