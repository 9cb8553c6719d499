/*
 * Shows one chip for each entry of FINDER_FILTERS, in that order, and marks the one equal to
 * currentFilter. It holds no state: a press goes up through onFilterPress and comes back as a new
 * currentFilter.
 */
import { memo } from 'react'

import { ChipList } from '@/components/controls/ChipList'
import { translateText } from '@/i18n/translate'
import { vibrate } from '@/platform/haptics/haptics'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import type { FinderFilter } from '../../searchSlice'
import { FINDER_FILTERS } from './useCategorySwitch'

interface Props {
  currentFilter: FinderFilter
  onFilterPress: (filter: FinderFilter) => void
}

/**
 * Typing in the finder does not redraw the chips as long as onFilterPress keeps its identity, as a
 * state setter does.
 */
export const ChipCategories = memo(function ChipCategories({
  currentFilter,
  onFilterPress,
}: Props) {
  const styles = useStyles()
  const chips = FINDER_FILTERS.map((filter) => ({
    filter,
    name: translateText(filter),
    active: filter === currentFilter,
  }))

  return (
    <ChipList
      data={chips}
      containerStyle={styles.chips}
      onItemPressed={({ filter }) => {
        vibrate()
        onFilterPress(filter)
      }}
    />
  )
})

const useStyles = makeStyles(() => ({
  chips: { paddingHorizontal: layout.SCREEN_MARGIN, paddingBottom: vs(12) },
}))
