import { createApi } from '@reduxjs/toolkit/query'

import type { FileSetTypes } from '@/core/appTypes'
import { SIX_HOURS_IN_SECONDS } from '@/core/constants'
import type { VerseTimestamp } from '@/core/records/chapter'

import { attachQueries } from './queryCache'
import { requestMarkup } from './requests'
import type { Parsed } from './schemas'
import { serviceBaseQuery, toQueryResult } from './serviceBaseQuery'
import { AssetIds, path } from './urls'

type Page = { page?: number; limit?: number }
type Search = Page & { searchText: string }
type FilesetChapter = { filesetId: string; bookId: string; chapter: number }

/** Verses for a plain text; for every other type the URL of a page or a recording. */
export type ChapterFilesetEntry = Parsed<'chapterFileset'>['data'][number]

const searchIn =
  (list: 'bibles' | 'languages') =>
  ({ searchText, page = 1, limit = 15 }: Search) => ({
    path: path`${list}/search/${searchText}`,
    schema: list,
    params: { assetId: AssetIds.ALL, page, limit },
  })

/** Cached queries to the content platform, which screens read directly. */
export const rtkHlxApi = createApi({
  reducerPath: 'rtkHlxApi',
  baseQuery: serviceBaseQuery,
  keepUnusedDataFor: SIX_HOURS_IN_SECONDS,
  tagTypes: ['Bibles', 'ChapterFileset', 'ChapterTimestamps', 'Languages', 'Countries', 'Search'],
  endpoints: (build) => ({
    getLanguages: build.query<
      Parsed<'languages'>,
      Page & { languageName?: string; includeAltNames?: boolean }
    >({
      query: ({ page = 1, limit = 50, languageName = '', includeAltNames = true }) => ({
        path: 'languages',
        schema: 'languages',
        params: { assetId: AssetIds.ALL, page, limit, languageName, includeAltNames },
      }),
      providesTags: ['Languages'],
    }),

    getCountries: build.query<
      Parsed<'countries'>,
      Page & { includeLanguages?: boolean; l10n?: boolean }
    >({
      query: ({ page = 1, limit = 50, includeLanguages = true, l10n = true }) => ({
        path: 'countries',
        schema: 'countries',
        params: { assetId: AssetIds.ALL, page, limit, includeLanguages, l10n },
      }),
      providesTags: ['Countries'],
    }),

    getBibles: build.query<Parsed<'bibles'>, Page & { languageCode?: string }>({
      query: ({ page = 1, limit = 50, languageCode = 'eng' }) => ({
        path: 'bibles',
        schema: 'bibles',
        params: { assetId: AssetIds.ALL, page, limit, languageCode },
      }),
      providesTags: ['Bibles'],
    }),

    searchBibles: build.query<Parsed<'bibles'>, Search>({
      query: searchIn('bibles'),
      providesTags: ['Search'],
    }),

    searchLanguages: build.query<Parsed<'languages'>, Search>({
      query: searchIn('languages'),
      providesTags: ['Search'],
    }),

    getChapterFileset: build.query<ChapterFilesetEntry[], FilesetChapter & { type: FileSetTypes }>({
      query: ({ filesetId, bookId, chapter, type }) => ({
        path: path`bibles/filesets/${filesetId}/${bookId}/${chapter}`,
        params: { type },
        schema: 'chapterFileset',
      }),
      // Some filesets send the book's name as a printed list: "['Juan']".
      transformResponse: ({ data }: Parsed<'chapterFileset'>) =>
        data.map((entry) =>
          entry.bookName ? { ...entry, bookName: entry.bookName.replace(/[[\]']/g, '') } : entry,
        ),
      providesTags: ['ChapterFileset'],
    }),

    /** The markup at the URL that a formatted text has for a chapter. */
    getChapterMarkup: build.query<string, string>({
      queryFn: (url) => toQueryResult(requestMarkup(url)),
      // Pages are large: cache them long enough to go back a chapter, not for hours of listening.
      keepUnusedDataFor: 120,
      providesTags: ['ChapterFileset'],
    }),

    getChapterTimestamps: build.query<VerseTimestamp[], FilesetChapter>({
      query: ({ filesetId, bookId, chapter }) => ({
        path: path`timestamps/${filesetId}/${bookId}/${chapter}`,
        schema: 'timestamps',
      }),
      transformResponse: ({ data }: Parsed<'timestamps'>) => data,
      providesTags: ['ChapterTimestamps'],
    }),
  }),
})

attachQueries(rtkHlxApi)
