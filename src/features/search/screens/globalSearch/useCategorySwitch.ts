import { useEffect } from 'react'

import { SearchTypes } from '@/core/appTypes'
import { vibrate } from '@/platform/haptics/haptics'

import type { FinderFilter } from '../../searchSlice'
import type { Categories } from './useFinderCategories'

export const FINDER_FILTERS = [SearchTypes.BIBLES, SearchTypes.LANGUAGES, SearchTypes.COUNTRIES]

const SWITCH_DELAY = 500
/** Shorter than the haptic feedback of a press, since the user did not trigger it. */
const IMPULSE = { duration: 30 }

interface Options {
  categories: Categories
  currentFilter: FinderFilter
  isSearching: boolean
  /** The user has changed the text since, so other results will follow. */
  isOutdated: boolean
  onSwitch: (filter: FinderFilter) => void
}

/**
 * If a search finds nothing in the current category, switches to the first one with results.
 * Returns whether that may still happen: until then, the screen must not say "no results".
 */
export function useCategorySwitch(options: Options) {
  const { categories, currentFilter, isSearching, isOutdated, onSwitch } = options
  const { rows, isLoading, hasFailed } = categories[currentFilter]
  const hasFoundNothing = isSearching && rows.length === 0 && !isLoading && !hasFailed
  const candidates = hasFoundNothing ? FINDER_FILTERS : []
  const target = candidates.find(
    (filter) => categories[filter].rows.length > 0 && !categories[filter].isLoading,
  )

  useEffect(() => {
    if (!target || isOutdated) return
    const timer = setTimeout(() => {
      vibrate(IMPULSE)
      onSwitch(target)
    }, SWITCH_DELAY)
    return () => clearTimeout(timer)
  }, [target, isOutdated, onSwitch])

  return target !== undefined || candidates.some((filter) => categories[filter].isLoading)
}
