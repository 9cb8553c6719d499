import { ignoreMissing, toFailure } from '@/core/failure'
import type { FileSetTypes } from '@/core/appTypes'
import type { CandidateItem } from '@/core/records/playlist'

import { AssetIds, path } from '../urls'
import { requestPlatform, requestStream } from '../requests'

type LanguageFilter = {
  languageName?: string
  countryCode?: string
  includeAltNames?: boolean
  country?: string
  videoOnly?: boolean
  assetId?: string
  showBibles?: boolean
}

type SearchOptions = {
  /** The id of a Bible, in spite of its name. */
  filesetId: string
  page: number
  limit: number
  bookId?: string | string[]
}

export const platformFunctions = {
  languages: (filter?: LanguageFilter) =>
    requestPlatform({
      schema: 'languages',
      path: 'languages',
      params: { assetId: AssetIds.ALL, ...filter },
      useAgent: false,
    }),

  countries: () =>
    requestPlatform({
      schema: 'countries',
      path: 'countries',
      useAgent: false,
    }),

  bibles: (params?: { assetId?: string; languageCode?: string }) =>
    requestPlatform({ schema: 'bibles', path: 'bibles', params }),

  bible: (bibleId: string) => requestPlatform({ schema: 'bible', path: path`bibles/${bibleId}` }),

  bibleBooks: (bibleId: string) =>
    requestPlatform({
      schema: 'books',
      path: path`bibles/${bibleId}/book`,
      params: { assetId: AssetIds.ALL, verifyContent: true, verseCount: true },
    }),

  copyright: (bibleId: string) =>
    requestPlatform({ schema: 'copyrights', path: path`bibles/${bibleId}/copyright` }),

  filesets: ({
    filesetId,
    ...params
  }: {
    filesetId: string
    type: FileSetTypes
    assetId: string
  }) =>
    requestPlatform({
      schema: 'gospelFilms',
      path: path`bibles/filesets/${filesetId}`,
      params,
    }),

  /** The platform says "no" with a client error, which resolves to undefined; other failures reject. */
  filesetDownloadable: (filesetId: string) =>
    requestPlatform({
      schema: 'downloadProbe',
      path: path`download/${filesetId}`,
    }).catch((error: unknown) => {
      const { code = 0 } = toFailure(error)
      if (code >= 400 && code < 500 && code !== 408 && code !== 429) return undefined
      throw error
    }),

  bibleSearch: (query: string, options: SearchOptions) =>
    requestPlatform({
      schema: 'verseSearch',
      path: 'search',
      params: { ...options, query, sortBy: 'book_order' },
    }),

  /** Returns an entry for each passage, in the same order, with its `hasAudio`. */
  searchCheckMedia: (passages: CandidateItem[]) =>
    requestPlatform({
      schema: 'checkedPassages',
      method: 'POST',
      path: 'bibles/filesets/check/types',
      body: passages,
    }),

  /**
   * Whether the platform has no recording at a stream's URL: it responds with a 404, or with an HLS
   * playlist that names nothing to play. Rejects after any other failure, which doesn't tell.
   */
  async isStreamMissing(url: string) {
    const playlist = await requestStream(url).catch(ignoreMissing)
    // Tags and comments begin with "#". Every other line is the URL of something to play.
    return !playlist || !/^[^#\s]/m.test(playlist)
  },

  filmChapters: (iso: string | undefined, arclightId: number | string) =>
    requestPlatform({
      schema: 'filmChapters',
      path: 'arclight/jesus-film/chapters',
      params: { iso, arclightId },
    }),

  filmLanguages: () =>
    requestPlatform({
      schema: 'filmLanguages',
      path: 'arclight/jesus-film/languages',
      params: { showDetail: true },
    }),
}
