import { type GlobalDialogOptions, registerDialog } from '@/core/dialog'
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
