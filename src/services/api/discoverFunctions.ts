import { path } from '../urls'
import {
  requestAppService,
  sendWithToken,
  PROJECT_ID as projectId,
  type GetApiToken,
} from '../requests'

type VerseReference = {
  bibleId: string
  /** As the user typed it. */
  book: string
  chapter: number | string
  verse?: number | string
  testament?: string | null
}

export const discoverFunctions = (getApiToken: GetApiToken) => ({
  /** The response is keyed by locale keys such as "es-MX", which must stay as they are. */
  bibleDefaults: (languageCode: string) =>
    requestAppService({
      schema: 'bibleDefaults',
      path: 'bibles/defaults/types',
      params: { languageCode },
      camelCase: false,
    }),

  followJesusVerses: (bibleId: string) =>
    requestAppService({
      schema: 'followJesusVerses',
      path: path`bibles/${bibleId}/follow_jesus_verses`,
    }),

  verseSearch: ({ bibleId, book, chapter, verse, testament }: VerseReference) =>
    requestAppService({
      schema: 'verseSearch',
      path: path`verse_search/${bibleId}/${book}/${chapter}` + (verse ? path`/${verse}` : ''),
      params: { testament },
    }),

  librarySearch: (query: string) =>
    sendWithToken(getApiToken, (apiToken) =>
      requestAppService({
        schema: 'librarySearch',
        path: 'search/library',
        params: { preferColor: 'hex', query, apiToken, limit: 25 },
      }),
    ),

  collectionsGet: (params: { featured: boolean; languageCode: string; bibleId: string }) =>
    requestAppService({ schema: 'collections', path: 'collections', params }),

  collectionDetailGet: (collectionId: number) =>
    requestAppService({
      schema: 'collection',
      path: path`collections/${collectionId}/expanded`,
    }),

  personalWitnessing: (params: { languageCode: string }) =>
    sendWithToken(getApiToken, (apiToken) =>
      requestAppService({
        schema: 'personalWitnessing',
        path: 'personal_witnessing',
        params: { ...params, apiToken, projectId },
      }),
    ),

  personalWitnessingWatched: (course: { contentId: number }) =>
    sendWithToken(getApiToken, (apiToken) =>
      requestAppService({
        method: 'POST',
        path: 'personal_witnessing/watched',
        body: { ...course, apiToken, projectId },
      }),
    ),
})
