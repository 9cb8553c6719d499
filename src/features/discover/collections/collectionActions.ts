import { action } from '@/core/actions'
import type { Collection } from '@/core/records/collection'
import { createThunk } from '@/core/thunkUtils'
import { uniqueBy } from '@/core/utils/uniqueBy'
import { uniqueId } from '@/core/utils/uniqueId'

export const getCollectionDetail = createThunk({
  onStart: async (id: number, { api }) => (await api.collectionDetailGet(id)).playlists,
  actions: [
    (id) => action('COLLECTION_DETAIL_START', { id }),
    (playlists, id) => action('COLLECTION_DETAIL_SUCCESS', { id, playlists }),
    (error, id) => action('COLLECTION_DETAIL_FAILED', { id, error }),
  ],
})

/** Loads the interface language's collections, then their playlists, which open offline too. */
export const getFeaturedCollections = createThunk<string, Collection[]>((bibleId) => {
  const requestId = uniqueId()
  return {
    async onStart(_, { api, getState }) {
      const locale = getState().settings.displayLanguage6391
      const languageCode = locale === 'en-US' ? 'en' : locale
      const { data } = await api.collectionsGet({
        featured: true,
        languageCode,
        // Only the English collections differ by Bible.
        bibleId: languageCode === 'en' ? bibleId : '',
      })
      return uniqueBy(data, ({ id }) => id)
    },
    actions: [
      () => action('FEATURED_COLLECTIONS_START', { requestId }),
      (collections) => action('FEATURED_COLLECTIONS_SUCCESS', { collections, bibleId, requestId }),
      (error) => action('FEATURED_COLLECTIONS_FAILED', { error, requestId }),
    ],
    onSuccess(_, collections, { dispatch, getState }) {
      if (getState().collections.featuredCollections.requestId !== requestId) return
      for (const { id } of collections) void dispatch(getCollectionDetail(id))
    },
  }
})

/** Rebuilds the list that was last received while this Bible was My Bible. */
export const getOfflineFeaturedCollections = (bibleId: string) =>
  action('OFFLINE_FEATURED_COLLECTIONS', { bibleId })
