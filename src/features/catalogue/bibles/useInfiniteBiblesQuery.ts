import { useCallback } from 'react'

import { getMappedBibles } from '@/components/rows/catalogueRows'
import type { WireBible } from '@/core/records/bible'
import { rtkHlxApi } from '@/services/rtkHlxApi'
import { usePagedList } from '@/store/shared/hooks/usePagedList'

const PAGE_SIZE = 25

/** The rows of a language's Bibles that may be offered, page by page. */
export function useInfiniteBiblesQuery(languageCode: string) {
  const requestPage = useCallback(
    (page: number) =>
      rtkHlxApi.endpoints.getBibles.initiate(
        { page, limit: PAGE_SIZE, languageCode },
        { subscribe: false },
      ),
    [languageCode],
  )
  return usePagedList(requestPage, getMappedBibles<WireBible>)
}
