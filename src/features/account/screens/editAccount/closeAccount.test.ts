import { action } from '@/core/actions'
import type { User } from '@/core/records/user'
import { downloadPaths } from '@/features/downloads/files/downloadPaths'
import { setUnregisteredUser } from '@/features/session/logoutActions'
import { files } from '@/platform/files/files'
import { getIsGuest } from '@/store/shared/selectors'
import { setUpLocalServices } from '@dev/testing/localServices'
import { signInWithDownloadRecord } from '@dev/testing/sampleDownloads'
import { createTestStore, sampleUsers, setOnline } from '@dev/testing/testStore'

import { closeAccount } from './closeAccount'

const services = setUpLocalServices()

const { ann, ben } = sampleUsers
const place = { bibleId: 'ENGKJV', bookId: 'JHN', chapter: 3 }

const all = { holders: [ben.id], hasFile: true, userId: ben.id }

type Rule = Parameters<typeof services.addRule>[0]
const DELETION = { method: 'DELETE', path: '*/users' } as const
const CHECK = { path: '*/token/validate' }

test.each<[string, User[], string, object, Rule[]?]>([
  ['takes its downloads along', [ben], 'sample-pass-2', { holders: [], hasFile: false }],
  ["leaves another's files", [ann, ben], 'sample-pass-2', { holders: [ann.id], hasFile: true }],
  ['keeps all if refused', [ben], 'wrong', all],
  [
    'also counts if only the response is lost',
    [ben],
    'sample-pass-2',
    { holders: [], hasFile: false },
    [{ ...DELETION, break_off: true }],
  ],
  [
    'also counts if its token is then called invalid without a 401',
    [ben],
    'sample-pass-2',
    { holders: [], hasFile: false },
    [
      { ...DELETION, break_off: true },
      { ...CHECK, body: { valid: false } },
    ],
  ],
  ['keeps all if the request is lost', [ben], 'sample-pass-2', all, [{ ...DELETION, drop: true }]],
  [
    'keeps all while nothing tells whether it is gone',
    [ben],
    'sample-pass-2',
    all,
    [
      { ...DELETION, break_off: true },
      { ...CHECK, drop: true },
    ],
  ],
])('deleting an account %s', async (_, users, password, expected, rules = []) => {
  const store = createTestStore()
  await files.writeText(downloadPaths.contents(place), '{}')
  for (const user of users) {
    signInWithDownloadRecord(store, user)
    store.dispatch(action('WRITE_JSON_CHAPTER_SUCCESS', place))
  }
  setOnline(store, true)
  for (const rule of rules) await services.addRule(rule)

  await store.dispatch(closeAccount({ password }))

  const { downloads, session } = store.getState()
  expect({
    holders: users.map(({ id }) => id).filter((id) => downloads.bibles[id]?.ENGKJV),
    hasFile: await files.exists(downloadPaths.contents(place)),
    userId: session.user.id,
  }).toEqual(expected)
})

it('does not sign out a guest who uses the device by the time the deletion fails', async () => {
  const store = createTestStore()
  signInWithDownloadRecord(store, ben)
  setOnline(store, true)
  await services.addRule({ ...DELETION, delay_ms: 300, drop: true })
  const closing = store.dispatch(closeAccount({ password: 'sample-pass-2' }))
  await store.dispatch(setUnregisteredUser())

  expect(await closing).toMatchObject({ ok: false })
  expect(getIsGuest(store.getState())).toBe(true)
})
