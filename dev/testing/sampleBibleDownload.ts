/*
 * Provides a fixed download record for a Bible that has arrived in part. The book and the whole
 * Bible share the same progress values, since John is the only book.
 */
import type { BibleDownloadState } from '@/core/records/download'

const there = { downloaded: true, downloading: false, percentageDownloaded: 1 }
const missing = { downloaded: false, downloading: false, percentageDownloaded: 0 }
/**
 * Progress runs from 0 to 1. Two of the three chapters are there, hence 2 / 3, while `downloaded`
 * stays false as in `missing`.
 */
const partly = { ...missing, percentageDownloaded: 2 / 3 }
const content = { hasAudio: true, hasText: true, hasVideo: false }

/** The record of a Bible of one short book, whose chapters 1 and 3 are on the device. */
export const sampleBibleDownload: BibleDownloadState = {
  ...partly,
  meta: {
    ...content,
    id: 'ENGKJV',
    abbr: 'ENGKJV',
    name: 'King James Version',
    language: 'English',
    iso: 'eng',
    hasFilesets: true,
    books: [{ bookId: 'JHN', name: 'John', testament: 'NT', chapters: [1, 2, 3] }],
  },
  books: {
    oldTestamentOrder: [],
    newTestamentOrder: ['JHN'],
    apOrder: [],
    byId: { JHN: { ...partly, ...content, chapters: { 1: there, 2: missing, 3: there } } },
  },
  resumeDownload: true,
  copyrightsDownloaded: false,
  state: { downloadedAt: 1 },
}
