import { reportFailure } from '@/components/failures/reportFailure'
import type { CandidateItem } from '@/core/records/playlist'
import { Routes } from '@/core/routes'
import { getBookById, getMyBibleId } from '@/features/bible/bibleSelectors'
import { PlayAsPlaylistButton } from '@/features/playlists/PlayAsPlaylistButton'
import { translateText } from '@/i18n/translate'
import type { RootState } from '@/store/rootState'
import { useAppStore } from '@/store/shared/storeHooks'

import { chooseSearchFileset } from '../../bibleText/chooseSearchFileset'
import { checkBibleSearchAudio } from '../../searchActions'

function getPassages(state: RootState) {
  const { results, audioFilesets } = state.search.bibles
  return results.map(({ bookId, bookName, chapter, verseStart, verseEnd }) => {
    const testament = getBookById(state, getMyBibleId(state), bookId)?.testament
    const { filesetId, isStream } = chooseSearchFileset(audioFilesets, testament ?? 'C')
    const item: CandidateItem = {
      bookId,
      chapterStart: chapter,
      chapterEnd: chapter,
      verseStart,
      verseEnd: verseEnd || verseStart,
      verses: verseEnd ? verseEnd - verseStart + 1 : 1,
      duration: 0,
      completed: false,
      filesetId,
      hasAudio: filesetId !== undefined,
    }
    return { item, isStream, bookName }
  })
}

/** Plays the verses that the search has loaded so far. */
export function PlayResultsButton({ query }: { query: string }) {
  const { dispatch, getState } = useAppStore()

  async function getDraft() {
    const passages = getPassages(getState())
    const check = await reportFailure(
      dispatch(checkBibleSearchAudio(passages.map(({ item }) => item))),
    )
    if (!check.ok) return undefined
    const candidates = passages.map(({ item, isStream, bookName }, at) => ({
      ...item,
      ...(!isStream && { verseStart: 0, verseEnd: 0, verses: undefined, fullChapter: true }),
      // The platform may have corrected the fileset, or found none.
      filesetId: check.result[at]?.filesetId,
      hasAudio: check.result[at]?.hasAudio ?? false,
      metadata: { bibleId: '', bibleName: '', bookName: bookName ?? '' },
    }))
    return {
      name: `${translateText('search')}: ${query}`,
      candidates: candidates.filter(({ filesetId }) => filesetId),
    }
  }

  return (
    <PlayAsPlaylistButton
      testID="play-results"
      getDraft={getDraft}
      detailRoute={Routes.MY_BIBLE_SEARCH_PLAYLIST_DETAILS}
    />
  )
}
