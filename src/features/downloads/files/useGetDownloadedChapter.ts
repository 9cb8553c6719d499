import { useEffect, useMemo, useState } from 'react'

import type { Failure } from '@/core/failure'
import type { ChapterPlace } from '@/core/records/bible'
import type { ChapterFileContents } from '@/core/records/download'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

import { getChapterDownload, getOpenedChapter } from '../downloadSelectors'
import { processJsonChapter } from './chapterFileActions'

export interface OpenedChapter extends Partial<
  Pick<ChapterFileContents, 'textChapter' | 'audioChapter' | 'timestamps' | 'audioFiles'>
> {
  /** While loading, and after an error, the other fields are missing. */
  state: { loading: boolean; error: Failure | false }
}

type Wanted = Omit<ChapterPlace, 'bibleId'> & { bibleId: string | null | undefined }

/** The chapter as stored on the device; undefined unless the current user has downloaded it. */
export function useGetDownloadedChapter({ bibleId, bookId, chapter }: Wanted) {
  const dispatch = useAppDispatch()
  const place = useMemo(
    () => ({ bibleId: bibleId ?? '', bookId, chapter }),
    [bibleId, bookId, chapter],
  )
  const record = useAppSelector((state) => getChapterDownload(state, place))
  const opened = useAppSelector((state) => getOpenedChapter(state, place))
  const [failed, setFailed] = useState<{ place: ChapterPlace; error: Failure }>()

  // The store keeps only the latest files, but a chapter that is playing must stay visible.
  const [kept, setKept] = useState<{ place: ChapterPlace; file: ChapterFileContents }>()
  if (opened && kept?.file !== opened) setKept({ place, file: opened })
  const file = opened ?? (kept?.place === place ? kept.file : undefined)

  useEffect(() => {
    if (!record?.downloaded || opened) return
    void dispatch(processJsonChapter(place)).then((outcome) => {
      if (!outcome.ok) setFailed({ place, error: outcome.error })
    })
  }, [dispatch, place, record, opened])

  const isDownloaded = record?.downloaded
  const error = !file && failed?.place === place && failed.error

  return useMemo((): OpenedChapter | undefined => {
    if (!isDownloaded) return undefined
    // Without the file's annotations, which may be another user's.
    const { textChapter, audioChapter, timestamps, audioFiles } = file ?? {}
    const state = { loading: !file && !error, error }
    return { textChapter, audioChapter, timestamps, audioFiles, state }
  }, [isDownloaded, file, error])
}
