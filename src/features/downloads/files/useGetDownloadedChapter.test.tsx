/*
 * Renders the chapter hook beside the annotations hook in an offline store, so the text can only
 * come from the device. A chapter becomes visible in two steps: its file is written, then the
 * current user's record marks it as downloaded, which sets off the read. One test switches users
 * on the same mounted hook, the other marks a chapter that it never wrote.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native'
import { Provider } from 'react-redux'

import { action } from '@/core/actions'
import { useAnnotationsInChapter } from '@/features/annotations/useAnnotationsInChapter'
import { signInWithDownloadRecord } from '@dev/testing/sampleDownloads'
import { createTestStore, sampleUsers } from '@dev/testing/testStore'

import { useGetDownloadedChapter } from './useGetDownloadedChapter'
import { writeOrUpdateJsonChapter } from './writeOrUpdateJsonChapter'

const { ann, ben } = sampleUsers
const book = { bibleId: 'ENGKJV', bookId: 'JHN' }

function show(chapter: number) {
  const store = createTestStore({ online: false })
  signInWithDownloadRecord(store, ann)
  const place = { ...book, chapter }
  const { result } = renderHook(
    () => ({
      chapter: useGetDownloadedChapter(place),
      notes: useAnnotationsInChapter(place).notes.shown,
    }),
    {
      wrapper: ({ children }: React.PropsWithChildren) => (
        <Provider store={store}>{children}</Provider>
      ),
    },
  )
  const markDownloaded = () =>
    act(() => void store.dispatch(action('WRITE_JSON_CHAPTER_SUCCESS', { ...book, chapter })))
  return { store, result, markDownloaded }
}

it("gives the text to each user who has downloaded it, and the file's notes to their owner", async () => {
  const { store, result, markDownloaded } = show(3)
  const textChapter = { text: { ...book, chapterId: 3, verses: [], isLoading: false } }
  const note = {
    ...book,
    id: 77,
    bookName: 'John',
    chapter: 3,
    verseStart: 1,
    verseEnd: 1,
    notes: 'Private',
  }
  const annotations = { userId: ann.id, notes: [note] }
  // The file has to exist before `markDownloaded`, because the hook reads as soon as the record
  // changes and would keep the failure of a read that came too early.
  await store.dispatch(writeOrUpdateJsonChapter({ ...book, chapter: 3, textChapter, annotations }))
  markDownloaded()
  await waitFor(() =>
    expect(result.current).toMatchObject({ chapter: { textChapter }, notes: [note] }),
  )

  act(() => {
    signInWithDownloadRecord(store, ben)
  })
  expect(result.current.chapter).toBeUndefined()
  markDownloaded()
  // No `waitFor` is needed: the hook still holds the file it read for the first user, and only the
  // missing record was hiding it.
  expect(result.current.chapter).toMatchObject({ textChapter })
  expect(JSON.stringify(result.current)).not.toContain(note.notes)
})

it('stops loading when the file is missing', async () => {
  const { result, markDownloaded } = show(2)
  markDownloaded()
  // The read has started but not settled, so there is neither a file nor an error yet. Once the
  // error arrives, `loading` turns false because it is derived from both.
  expect(result.current.chapter?.state).toEqual({ loading: true, error: false })
  await waitFor(() => expect(result.current.chapter?.state.error).toBeTruthy())
  expect(result.current.chapter?.state.loading).toBe(false)
})
