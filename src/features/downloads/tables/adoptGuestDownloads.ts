import type { BibleDownloadState } from '@/core/records/download'

import type { DownloadsState } from '../downloadsSlice'
import { processDownloadState } from './downloadProgress'

const GUEST = ''

function merge(own: BibleDownloadState, guests: BibleDownloadState) {
  own.resumeDownload ||= guests.resumeDownload
  if (!own.copyrightsDownloaded) {
    own.copyrights = guests.copyrights
    own.copyrightsDownloaded = guests.copyrightsDownloaded
  }
  for (const [bookId, guestsBook] of Object.entries(guests.books.byId)) {
    const book = (own.books.byId[bookId] ??= { ...guestsBook, chapters: {} })
    book.downloading ||= guestsBook.downloading
    for (const [number, chapter] of Object.entries(guestsBook.chapters)) {
      const known = book.chapters[number]
      if (!known?.downloaded) book.chapters[number] = chapter
      // Both records are about the same files, so the audio exists for both.
      else if (chapter.downloaded && !chapter.lacksAudio) delete known.lacksAudio
    }
  }
}

/** A guest who signs in keeps their finished and running downloads. */
export function adoptGuestDownloads(downloads: DownloadsState, { userId }: { userId: number }) {
  const { [GUEST]: guests = {}, ...bibles } = downloads.bibles
  const own = (bibles[userId] ??= {})
  downloads.bibles = bibles
  downloads.currentUserId = String(userId)

  for (const [bibleId, bible] of Object.entries(guests)) {
    const known = own[bibleId]
    if (!known) {
      own[bibleId] = bible
      continue
    }
    merge(known, bible)
    for (const bookId of Object.keys(bible.books.byId)) {
      processDownloadState(downloads, { bibleId, bookId })
    }
  }
}
