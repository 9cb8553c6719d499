import { toFailure } from '@/core/failure'
import type { FileSetTypes } from '@/core/appTypes'
import type { WireBible, WireBook } from '@/core/records/bible'
import type { WireCopyright } from '@/core/records/copyright'
import type { FilmLanguage, GospelFilmFile, WireFilmChapters } from '@/core/records/film'
import type { WireCountry, WireLanguage } from '@/core/records/geography'
import type { CandidateItem } from '@/core/records/playlist'
import type { WireVerseSearch } from '@/core/records/search'

import { AssetIds, path } from '../urls'
import { requestPlatform, type ApiListResponse, type DataResponse } from '../requests'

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
    requestPlatform<ApiListResponse<WireLanguage>>({
      path: 'languages',
      params: { assetId: AssetIds.ALL, ...filter },
      useAgent: false,
    }),

  countries: () =>
    requestPlatform<ApiListResponse<WireCountry>>({ path: 'countries', useAgent: false }),

  bibles: (params?: { assetId?: string; languageCode?: string }) =>
    requestPlatform<ApiListResponse<WireBible>>({ path: 'bibles', params }),

  bible: (bibleId: string) =>
    requestPlatform<DataResponse<WireBible>>({ path: path`bibles/${bibleId}` }),

  bibleBooks: (bibleId: string) =>
    requestPlatform<DataResponse<WireBook[]>>({
      path: path`bibles/${bibleId}/book`,
      params: { assetId: AssetIds.ALL, verifyContent: true, verseCount: true },
    }),

  copyright: (bibleId: string) =>
    requestPlatform<WireCopyright[]>({ path: path`bibles/${bibleId}/copyright` }),

  filesets: ({
    filesetId,
    ...params
  }: {
    filesetId: string
    type: FileSetTypes
    assetId: string
  }) =>
    requestPlatform<DataResponse<GospelFilmFile[]>>({
      path: path`bibles/filesets/${filesetId}`,
      params,
    }),

  /** The platform says "no" with a client error, which resolves to undefined; other failures reject. */
  filesetDownloadable: (filesetId: string) =>
    requestPlatform<DataResponse<{ id: string }[]>>({
      path: path`download/${filesetId}`,
      suppressDialog: true,
    }).catch((error: unknown) => {
      const { code = 0 } = toFailure(error)
      if (code >= 400 && code < 500 && code !== 408 && code !== 429) return undefined
      throw error
    }),

  bibleSearch: (query: string, options: SearchOptions) =>
    requestPlatform<WireVerseSearch>({
      path: 'search',
      params: { ...options, query, sortBy: 'book_order' },
    }),

  /** Returns the same passages in the same order, each with its `hasAudio`. */
  searchCheckMedia: (passages: CandidateItem[]) =>
    requestPlatform<CandidateItem[]>({
      method: 'POST',
      path: 'bibles/filesets/check/types',
      body: passages,
    }),

  filmChapters: (iso: string | undefined, arclightId: number | string) =>
    requestPlatform<WireFilmChapters>({
      path: 'arclight/jesus-film/chapters',
      params: { iso, arclightId },
    }),

  filmLanguages: () =>
    requestPlatform<FilmLanguage[]>({
      path: 'arclight/jesus-film/languages',
      params: { showDetail: true },
    }),
}
