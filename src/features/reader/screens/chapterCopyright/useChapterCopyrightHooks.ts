import { useEffect } from 'react'

import { isLoadDue } from '@/core/loadState'
import type { RouteParams } from '@/core/routes'
import { getBibleCopyright } from '@/features/bible/bibleActions'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { useOnReconnect } from '@/store/shared/hooks/useOnReconnect'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

import { unifyArray } from './unifyArray'

export function useChapterCopyrightHooks({ bibleId, hasVideos }: RouteParams['CHAPTER_COPYRIGHT']) {
  const dispatch = useAppDispatch()
  const { isConnected } = useHasConnection()
  const { state, copyrights } =
    useAppSelector(({ bibles }) => bibles.bibles.byId[bibleId]?.copyright) ?? {}

  useEffect(() => {
    if (isConnected && isLoadDue(state)) void dispatch(getBibleCopyright(bibleId))
  }, [dispatch, bibleId, isConnected, state])

  const retry = () => void dispatch(getBibleCopyright(bibleId))
  useOnReconnect(() => state?.error && !isLoadDue(state) && retry())

  // Films go first, or one could stand in for an equal notice and take it along.
  const wanted = copyrights?.filter(({ type }) => hasVideos || !type.includes('video'))
  return {
    /** Absent until they have been loaded once. */
    copyrights: wanted && unifyArray(wanted),
    hasFailed: !isConnected || Boolean(state?.error),
    isConnected,
    retry,
  }
}
