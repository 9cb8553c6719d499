import { useMemo } from 'react'

import { isLoadDue } from '@/core/loadState'
import { getMyBibleId } from '@/features/bible/bibleSelectors'
import type { RootState } from '@/store/rootState'
import { useLoadWhenDue } from '@/store/shared/hooks/useLoadWhenDue'
import { useAppSelector } from '@/store/shared/storeHooks'

import { getFollowJesusVerses } from '../../decisionActions'
import { getDecisionVerses } from './getDecisionVerses'

const getEntry = ({ decision }: RootState, bibleId: string | null | undefined) =>
  bibleId ? decision.verses[bibleId] : undefined

const getMyEntry = (state: RootState) => getEntry(state, getMyBibleId(state))

function getShownEntry(state: RootState) {
  const mine = getMyEntry(state)
  return mine?.verses ? mine : getEntry(state, state.decision.defaultTextBible)
}

/** Every load tries My Bible first, so no load is due while that one runs or waits to retry. */
const getIsDue = (state: RootState) =>
  isLoadDue(getShownEntry(state)?.state) && isLoadDue(getMyEntry(state)?.state)

/** The verses of My Bible or, while it has none, of the default text Bible. */
export function useDecisionVerses() {
  useLoadWhenDue((state) => getShownEntry(state)?.state, getFollowJesusVerses, getIsDue)
  const { verses, state } = useAppSelector(getShownEntry) ?? {}
  const decisionVerses = useMemo(() => getDecisionVerses(verses), [verses])
  return { decisionVerses, isLoading: !verses && Boolean(state?.loading) }
}
