import { useCallback } from 'react'

import { useAppDispatch } from '@/store/shared/storeHooks'

import { openVerse, type VerseTarget } from './readerNavigation'

export function useNavigateToVerse() {
  const dispatch = useAppDispatch()
  return useCallback((target: VerseTarget) => dispatch(openVerse(target)), [dispatch])
}
