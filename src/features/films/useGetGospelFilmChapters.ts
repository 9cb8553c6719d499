import { useMemo } from 'react'

import { FileSetTypes } from '@/core/appTypes'
import type { Bible } from '@/core/records/bible'
import { getOwn } from '@/core/utils/getOwn'
import { isSafeKey } from '@/core/utils/isSafeKey'
import { setBibleDefaults } from '@/features/bible/bibleDefaultsActions'
import { useGetBible } from '@/features/bible/bibleHooks'
import { getBibleLoadState } from '@/features/bible/bibleSelectors'
import type { RootState } from '@/store/rootState'
import { useLoadWhenDue } from '@/store/shared/hooks/useLoadWhenDue'
import { useAppSelector } from '@/store/shared/storeHooks'

import { getGospelFilmChapters } from './filmActions'

const loadDefaults = () => setBibleDefaults(false)

function findVideoFileset(bible: Bible | undefined) {
  const { hlxProd = [], hlxVid = [] } = bible?.filesets ?? {}
  return [...hlxProd, ...hlxVid].find(
    ({ id, type }) => type === FileSetTypes.VIDEO_STREAM && isSafeKey(id),
  )
}

/** The Gospel Films of a Bible; without one, of the viewer's or the interface language's Bible. */
export function useGetGospelFilmChapters(givenBibleId: string | undefined) {
  const bibleId = useAppSelector(
    ({ films }) => givenBibleId || films.gospelFilmBibleId || films.defaultVideoBibleId,
  )
  const defaultsLoad = useLoadWhenDue(
    ({ films }) => films.defaultsState,
    bibleId ? undefined : loadDefaults,
  )

  const { bible, bibleLoading } = useGetBible(bibleId)
  // A Bible from the catalogue's list may lack its video filesets until its own request ends.
  const bibleState = useAppSelector((state) => getBibleLoadState(state, bibleId))
  const isLoading = bibleLoading || Boolean(bibleState?.loading)
  const bibleLoad = { isLoading, hasFailed: !isLoading && (!bible || !!bibleState?.error) }

  const filesetId = findVideoFileset(bible)?.id
  const selectClips = ({ films }: RootState) =>
    getOwn(getOwn(films.gospelFilmChapters, bibleId), filesetId)
  const files = useAppSelector((state) => selectClips(state)?.chapters)
  const clipsLoad = useLoadWhenDue(
    (state) => selectClips(state)?.state,
    useMemo(
      () =>
        bibleId && filesetId ? () => getGospelFilmChapters({ bibleId, filesetId }) : undefined,
      [bibleId, filesetId],
    ),
  )
  const chapters = useMemo(
    () => files?.map((file) => ({ ...file, filesetId })) ?? [],
    [files, filesetId],
  )

  return { bible, chapters, load: filesetId ? clipsLoad : bibleId ? bibleLoad : defaultsLoad }
}
