import { useCallback } from 'react'

import type { RouteParams } from '@/core/routes'
import { getBibleCopyright } from '@/features/bible/bibleActions'
import type { RootState } from '@/store/rootState'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { useLoadWhenDue } from '@/store/shared/hooks/useLoadWhenDue'
import { getBibleDownload } from '@/store/shared/selectors'
import { useAppSelector } from '@/store/shared/storeHooks'

import { unifyArray } from './unifyArray'

export function useChapterCopyright({ bibleId, hasVideos }: RouteParams['CHAPTER_COPYRIGHT']) {
  const { isConnected } = useHasConnection()
  const selectEntry = ({ bibles }: RootState) => bibles.bibles.byId[bibleId]?.copyright
  const { hasFailed } = useLoadWhenDue(
    (state) => selectEntry(state)?.state,
    useCallback(() => getBibleCopyright(bibleId), [bibleId]),
  )
  const copyrights = useAppSelector(
    (state) =>
      selectEntry(state)?.copyrights ??
      (isConnected && !hasFailed ? undefined : getBibleDownload(state, bibleId)?.copyrights),
  )

  // Films are filtered out first; otherwise one could replace an equal notice, which would then be
  // lost with it.
  const wanted = copyrights?.filter(({ type }) => hasVideos || !type.includes('video'))
  return {
    /** Absent until they have been loaded once. */
    copyrights: wanted && unifyArray(wanted),
    hasFailed,
    isConnected,
  }
}
