import type { BibleDefaults } from '@/core/records/bible'
import type { Collection, WireCollectionDetail } from '@/core/records/collection'
import type { FollowJesusVerseRecord } from '@/core/records/decision'
import type { PersonalWitnessingItem } from '@/core/records/film'
import type { WireLibrarySearch, WireVerseSearch } from '@/core/records/search'

import { path } from '../urls'
import {
  requestAppService,
  inSession,
  PROJECT_ID as projectId,
  type DataResponse,
  type GetApiToken,
} from '../requests'

export type VerseReference = {
  bibleId: string
  /** As the user typed it. */
  book: string
  chapter: number | string
  verse?: number | string
  testament?: string | null
}

export const discoverFunctions = (getApiToken: GetApiToken) => ({
  /** The response is keyed by locale keys such as "es-MX", which must stay as they are. */
  bibleDefaults: (languageCode: string, { suppressDialog = false } = {}) =>
    requestAppService<Partial<Record<string, BibleDefaults>>>({
      path: 'bibles/defaults/types',
      params: { languageCode },
      camelCase: false,
      suppressDialog,
    }),

  followJesusVerses: (bibleId: string) =>
    requestAppService<FollowJesusVerseRecord[]>({
      path: path`bibles/${bibleId}/follow_jesus_verses`,
    }),

  verseSearch: ({ bibleId, book, chapter, verse, testament }: VerseReference) =>
    requestAppService<WireVerseSearch>({
      path: path`verse_search/${bibleId}/${book}/${chapter}` + (verse ? path`/${verse}` : ''),
      params: { testament },
    }),

  librarySearch: (query: string) =>
    inSession(getApiToken, (apiToken) =>
      requestAppService<WireLibrarySearch>({
        path: 'search/library',
        params: { preferColor: 'hex', query, apiToken, limit: 25 },
      }),
    ),

  collectionsGet: (params: { featured: boolean; languageCode: string; bibleId: string }) =>
    requestAppService<DataResponse<Collection[]>>({ path: 'collections', params }),

  collectionDetailGet: (collectionId: number) =>
    requestAppService<WireCollectionDetail>({ path: path`collections/${collectionId}/expanded` }),

  personalWitnessing: (params: { languageCode: string }) =>
    inSession(getApiToken, (apiToken) =>
      requestAppService<DataResponse<PersonalWitnessingItem[]>>({
        path: 'personal_witnessing',
        params: { ...params, apiToken, projectId },
      }),
    ),

  personalWitnessingWatched: (course: { contentId: number }) =>
    inSession(getApiToken, (apiToken) =>
      requestAppService({
        method: 'POST',
        path: 'personal_witnessing/watched',
        body: { ...course, apiToken, projectId },
      }),
    ),
})
