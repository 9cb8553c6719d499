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
  /** The results are those of a text that the user has already changed. */
  isOutdated: boolean
  onSwitch: (filter: FinderFilter) => void
}

/**
 * Moves on from a category in which a search has found nothing to the first in which it has.
 * Returns whether that may still happen, so that nobody is told too early that nothing was found.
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
