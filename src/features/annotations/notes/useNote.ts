import { useEffect, useMemo, useState } from 'react'

import { type Failure, toFailure } from '@/core/failure'
import type { WireNote } from '@/core/records/annotation'
import { checkTempId } from '@/core/temporaryIds'
import { isSameId } from '@/core/utils/isSameId'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { useOnRetry } from '@/store/shared/hooks/useOnRetry'
import { getStoredId } from '@/store/shared/queueActions'
import { getUserId } from '@/store/shared/selectors'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

import { useWithWrites } from '../useWithWrites'

type Response = { id: string; note?: WireNote; error?: Failure }

/** One note: the device's copy at once, then the service's. */
export function useNote(noteId: string) {
  const dispatch = useAppDispatch()
  const userId = useAppSelector(getUserId)
  const { isConnected } = useHasConnection()
  const id = useAppSelector((state) => String(getStoredId(state, noteId)))
  const isWanted = (note: WireNote) => isSameId(note.id, id)
  const held = useAppSelector(({ notes }) => notes.offlineNotes.find(isWanted))

  const [lastResponse, setResponse] = useState<Response>()
  const response = lastResponse?.id === id ? lastResponse : undefined
  const isDue = isConnected && !checkTempId(id) && !response
  useEffect(() => {
    if (!isDue || userId === undefined) return
    dispatch((_dispatch, _getState, api) => api.noteGet(userId, id)).then(
      (note) => setResponse({ id, note }),
      (error: unknown) => setResponse({ id, error: toFailure(error) }),
    )
  }, [dispatch, isDue, userId, id])

  const isGone = response?.error?.code === 404
  const known = isGone ? undefined : (response?.note ?? held)
  const candidates = useMemo(() => (known ? [known] : []), [known])
  const note = useWithWrites('notes', candidates).find(isWanted)

  const canRetry = isConnected && response?.error !== undefined && !isGone
  useOnRetry(() => canRetry && setResponse(undefined))

  return { note, isLoading: isDue && !note, canRetry }
}
