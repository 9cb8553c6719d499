/*
 * Downloads the recordings that wait in the audio queue, for whole chapters and for verse ranges.
 * Both paths save the file first and dispatch `COMPLETE_AUDIO_DOWNLOAD` last, which counts the
 * item and takes it off the queue. A chapter has a step in between: its JSON file learns where the
 * recording lies and when each verse starts. An error on the way is passed to the caller, and the
 * item is then not reported as complete.
 */
import { action } from '@/core/actions'
import type { Filesets } from '@/core/records/bible'
import type { AudioKind, VerseTimestamp } from '@/core/records/chapter'
import type {
  AudioDownloadItem,
  BookDownloadItem,
  ChapterDownloadItem,
  VerseDownloadItem,
} from '@/core/records/download'
import { getAudioKind, getPrimaryFilesetMeta } from '@/features/bible/content/filesetChoice'
import type { RootState } from '@/store/rootState'

import { getChapterDownload } from '../downloadSelectors'
import { downloadPaths } from '../files/downloadPaths'
import { writeOrUpdateJsonChapter } from '../files/writeOrUpdateJsonChapter'
import { loadCatalogue } from '../loadCatalogue'
import { isTextOf, itemKey, ofItem } from '../tables/downloadItems'
import { downloadFile } from './downloadFile'
import { ifAvailable, type Job } from './job'

/** The fileset of the kind that the user chose, or else of the other kind. */
export function getAudioFilesetId(
  filesets: Filesets | undefined,
  { bookTestament: testament, dramaticReading }: BookDownloadItem | ChapterDownloadItem,
) {
  const find = (filesetType: AudioKind) =>
    getPrimaryFilesetMeta({ filesetType, testament, filesets, useFilesetForDownload: true })?.id
  const [plain, drama] = [find('audio'), find('audio_drama')]
  // The wish is a preference: with `dramaticReading` set and just a plain fileset available, the
  // plain one is used. Undefined means that the testament has neither kind.
  return dramaticReading ? (drama ?? plain) : (plain ?? drama)
}

/**
 * Gives each entry the start of the next one as its end. Starts of 0, 4 and 9 get 4, 9 and
 * undefined, so the last verse has no end of its own.
 */
const processTimestampFile = (times: VerseTimestamp[]) =>
  times.map((time, index) => ({ ...time, nextTimestamp: times[index + 1]?.timestamp }))

/** True for a chapter without text, which counts as downloaded once its recording is there. */
export const awaitsAudio = (state: RootState, item: ChapterDownloadItem) =>
  getChapterDownload(state, item)?.downloaded === false &&
  !state.downloads.queue.some(isTextOf(item))

/** A recording stays in the queue while it is paused, and between two attempts. */
const isNeededLater = (job: Job, item: AudioDownloadItem) => () =>
  job.getState().audioDownloads.audioQueue.some(ofItem(item))

/**
 * Throws if there is no fileset or no file for the chapter, before anything is downloaded.
 */
export async function getAudioChapter(job: Job, item: ChapterDownloadItem) {
  const { api, dispatch, getState } = job
  const { bibleId, bookId, chapter } = item
  const place = { bibleId, bookId, chapter }
  const { bible } = await dispatch(loadCatalogue(bibleId))
  const filesetId = getAudioFilesetId(bible.filesets, item)
  if (!filesetId) throw new Error('The book has no audio')

  const part = { filesetId, bookId, chapter }
  // Both requests run side by side. The timestamps are optional, so `times` can be undefined,
  // while a failure of the list ends the job.
  const [list, times] = await Promise.all([
    api.downloadAudioList(part),
    ifAvailable(job, api.downloadTimestamps(part)),
  ])
  // Just the first file of the list is used.
  const [file] = list.data
  if (!file) throw new Error('The chapter has no audio')
  const destination = downloadPaths.audio(place)
  await downloadFile(job, {
    id: `${itemKey(item)}-audioMp3`,
    variant: filesetId,
    url: file.path,
    destination,
    isNeededLater: isNeededLater(job, item),
  })

  // The service's path is replaced by the local one, so the chapter file points to the recording
  // on the device.
  const audio = { ...file, path: destination, fileset: { id: filesetId } }
  // Waits until the recording is saved, so the JSON never names a file that has yet to arrive. The
  // key is the kind of the fileset actually used, which may differ from the one the user chose.
  await dispatch(
    writeOrUpdateJsonChapter({
      ...place,
      audioChapter: { [getAudioKind(bible.filesets, filesetId) ?? 'audio']: audio },
      timestamps: times && processTimestampFile(times.data),
    }),
  )
  // Reads the state afresh, as the text may have arrived or left the queue during the download.
  // For a chapter without text, this is what marks it as downloaded.
  if (awaitsAudio(getState(), item)) dispatch(action('WRITE_JSON_CHAPTER_SUCCESS', place))
  dispatch(action('COMPLETE_AUDIO_DOWNLOAD', item))
}

/**
 * A verse range has no chapter file to update, so saving the recording is enough. The id and
 * destination stand after the spread and win over fields of the same name.
 */
export async function getAudioVerse(job: Job, item: VerseDownloadItem) {
  await downloadFile(job, {
    ...job.api.getVerseDownloadFile(item),
    id: `${itemKey(item)}-verse`,
    destination: downloadPaths.verseAudio(item),
    isNeededLater: isNeededLater(job, item),
  })
  job.dispatch(action('COMPLETE_AUDIO_DOWNLOAD', item))
}
