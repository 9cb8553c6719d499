import { useCallback, useMemo } from 'react'

import { lumorasFilter, toLanguageRow } from '@/components/rows/catalogueRows'
import { ListItemTypes } from '@/core/appTypes'
import type { WireBible } from '@/core/records/bible'
import type { WireLanguage } from '@/core/records/geography'
import { removeAccents, sanitizedMatch } from '@/core/utils/text'
import { uniqueBy } from '@/core/utils/uniqueBy'
import { isPlaceholder } from '@/features/bible/records/bibleRecords'
import { rtkHlxApi } from '@/services/rtkHlxApi'
import { usePagedList } from '@/store/shared/hooks/usePagedList'
import { getBibles } from '@/store/shared/selectors'
import { useAppSelector } from '@/store/shared/storeHooks'

// The platform is sent the text with its accents, since it compares them too.
const { searchBibles, searchLanguages } = rtkHlxApi.endpoints

/** The stored Bibles whose version code holds the text, at once; then what the platform finds. */
export function useSearchBibles(searchText: string) {
  const stored = useAppSelector(getBibles)

  const request = useCallback(
    (page: number) => searchBibles.initiate({ searchText, page }, { subscribe: false }),
    [searchText],
  )
  const matches = useMemo(() => {
    const code = removeAccents(searchText)
    if (!code) return []
    return Object.values(stored).filter(
      (bible) => !isPlaceholder(bible) && sanitizedMatch(bible.abbr.slice(3), code),
    )
  }, [stored, searchText])
  const toRows = useCallback(
    (found: WireBible[]) =>
      uniqueBy<WireBible>([...matches, ...found], ({ abbr }) => abbr)
        .filter(lumorasFilter)
        .map((bible) => ({ ...bible, type: ListItemTypes.BIBLE, description: undefined })),
    [matches],
  )

  return usePagedList(searchText ? request : undefined, toRows)
}

// The platform lists some languages twice.
const toLanguageRows = (found: WireLanguage[]) => uniqueBy(found, ({ id }) => id).map(toLanguageRow)

/** Every language that the platform finds, also one without content. */
export function useSearchLanguages(searchText: string) {
  const request = useCallback(
    (page: number) => searchLanguages.initiate({ searchText, page }, { subscribe: false }),
    [searchText],
  )
  return usePagedList(searchText ? request : undefined, toLanguageRows)
}
