import { action } from '@/core/actions'
import { FileSetTypes } from '@/core/appTypes'
import { blackListedBibles } from '@/core/bibleLists'
import type { Fileset, WireBible } from '@/core/records/bible'
import { createThunk } from '@/core/thunkUtils'
import { jsonCaches } from '@/store/shared/jsonCaches'

const isOffered = ({ abbr, filesets }: WireBible) =>
  Boolean(filesets?.hlxProd) && !blackListedBibles.includes(abbr)

export const getBibles = createThunk({
  onStart: async (_: void, { api }) => (await api.bibles()).data.filter(isOffered),
  actions: [
    () => action('BIBLES_START'),
    (bibles) => action('BIBLES_SUCCESS', { bibles }),
    (error) => action('BIBLES_FAILED', { error }),
  ],
  onSuccess: (_, _bibles, { getState }) => jsonCaches.bibles(getState),
})

export const getLanguageBibles = createThunk({
  onStart: async (language: { languageCode: string }, { api }) =>
    (await api.bibles(language)).data.filter(isOffered),
  actions: [
    ({ languageCode: id }) => action('LANGUAGE_BIBLES_START', { id }),
    (bibles, { languageCode: id }) => action('LANGUAGE_BIBLES_SUCCESS', { id, bibles }),
    (error, { languageCode: id }) => action('LANGUAGE_BIBLES_FAILED', { id, error }),
  ],
})

/** The types that a download would fetch: verses rather than pages, and the preferred recording if any. */
function getDownloadedTypes(filesets: Pick<Fileset, 'type'>[], dramaticReading: boolean) {
  const text: FileSetTypes[] = [FileSetTypes.TEXT_PLAIN, FileSetTypes.TEXT_FORMAT]
  const audio: FileSetTypes[] = [FileSetTypes.AUDIO_DRAMA, FileSetTypes.AUDIO]
  return [text, dramaticReading ? audio : audio.reverse()].map((types) =>
    types.find((wanted) => filesets.some(({ type }) => type === wanted)),
  )
}

const getIsBibleDownloadable = createThunk({
  async onStart({ currentBible }: { currentBible: WireBible; bibleId: string }, { api, getState }) {
    const filesets = currentBible.filesets?.hlxProd ?? []
    const types = getDownloadedTypes(filesets, getState().settings.dramaticReading)
    let failure: Error | undefined
    for (const { id, type } of filesets) {
      if (!types.includes(type)) continue
      try {
        if ((await api.filesetDownloadable(id))?.data.length) return true
      } catch (error) {
        failure = error as Error
      }
    }
    // The check of one fileset failed. That one may be downloadable, so the result is not "no".
    if (failure) throw failure
    return false
  },
  actions: [
    ({ bibleId }) => action('BIBLE_DOWNLOADABLE_START', { bibleId }),
    (downloadable, { bibleId }) => action('BIBLE_DOWNLOADABLE_SUCCESS', { bibleId, downloadable }),
    (error, { bibleId }) => action('BIBLE_DOWNLOADABLE_FAILED', { bibleId, error }),
  ],
})

export const loadBible = createThunk({
  onStart: async (id: string, { api }) => (await api.bible(id)).data,
  actions: [
    (id) => action('BIBLE_START', { id }),
    (bible, id) => action('BIBLE_SUCCESS', { id, bible }),
    (error, id) => action('BIBLE_FAILED', { id, error }),
  ],
  onSuccess(bibleId, currentBible, { dispatch, getState }) {
    jsonCaches.bibles(getState)
    return dispatch(getIsBibleDownloadable({ currentBible, bibleId }))
  },
})

export const loadBooks = createThunk({
  onStart: (bibleId: string, { api }) => api.bibleBooks(bibleId),
  actions: [
    (bibleId) => action('BIBLE_BOOKS_START', { bibleId }),
    ({ data: books, isComplete }, bibleId) =>
      action('BIBLE_BOOKS_SUCCESS', { bibleId, books, isComplete }),
    (error, bibleId) => action('BIBLE_BOOKS_FAILED', { bibleId, error }),
  ],
  onSuccess: (_, _books, { getState }) => jsonCaches.books(getState),
})

export const getBibleCopyright = createThunk({
  onStart: (id: string, { api }) => api.copyright(id),
  actions: [
    (id) => action('BIBLE_COPYRIGHT_START', { id }),
    (copyrights, id) => action('BIBLE_COPYRIGHT_SUCCESS', { id, copyrights }),
    (error, id) => action('BIBLE_COPYRIGHT_FAILED', { id, error }),
  ],
  onSuccess: (_, _copyrights, { getState }) => jsonCaches.bibles(getState),
})
