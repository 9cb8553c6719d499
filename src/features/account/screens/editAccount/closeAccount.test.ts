import { action } from '@/core/actions'
import type { User } from '@/core/records/user'
import { downloadPaths } from '@/features/downloads/files/downloadPaths'
import { files } from '@/platform/files/files'
import { setUpLocalServices } from '@dev/testing/localServices'
import { signInWithDownloadRecord } from '@dev/testing/sampleDownloads'
import { createTestStore, sampleUsers, setOnline } from '@dev/testing/testStore'

import { closeAccount } from './closeAccount'

setUpLocalServices()

const { ann, ben } = sampleUsers
const place = { bibleId: 'ENGKJV', bookId: 'JHN', chapter: 3 }

test.each<[string, User[], string, { holders: number[]; hasFile: boolean; userId?: number }]>([
  ['takes its downloads along', [ben], 'sample-pass-2', { holders: [], hasFile: false }],
  ["leaves another's files", [ann, ben], 'sample-pass-2', { holders: [ann.id], hasFile: true }],
  ['keeps all if refused', [ben], 'wrong', { holders: [ben.id], hasFile: true, userId: ben.id }],
])('deleting an account %s', async (_, users, password, expected) => {
  const store = createTestStore()
  await files.writeText(downloadPaths.contents(place), '{}')
  for (const user of users) {
    signInWithDownloadRecord(store, user)
    store.dispatch(action('WRITE_JSON_CHAPTER_SUCCESS', place))
  }
  setOnline(store, true)

  await store.dispatch(closeAccount({ password }))

  const { downloads, session } = store.getState()
  expect({
    holders: users.map(({ id }) => id).filter((id) => downloads.bibles[id]?.ENGKJV),
    hasFile: await files.exists(downloadPaths.contents(place)),
    userId: session.user.id,
  }).toEqual(expected)
})
