import type { FlashListRef, ViewToken } from '@shopify/flash-list'
import { useEffect, useMemo, useRef, useState } from 'react'
import { View } from 'react-native'

import { PerformantList } from '@/components/list/PerformantList'
import type { Plan, PlanDay } from '@/core/records/plan'
import { debounce } from '@/core/utils/debounce'
import { useAppDispatch } from '@/store/shared/storeHooks'
import { makeStyles } from '@/theme/makeStyles'

import { loadMoreDays } from '../../planDayActions'
import { hasItems } from '../../planProgress'
import { DayCell, getDayCellSize } from './DayCell'
import type { PlanStatus } from './usePlanDetailHooks'

/** So that fast scrolling does not request every day that it passes. */
const LOAD_DELAY = 500

const getKey = ({ id }: PlanDay) => id
/** The selected day stands third. */
const getFirstShown = (selectedIndex: number) => Math.max(selectedIndex - 2, 0)

interface Props {
  plan: Plan
  status: PlanStatus
  selectedIndex: number
  onSelect: (index: number) => void
}

export function DayStrip({ plan, status, selectedIndex, onSelect }: Props) {
  const { id: planId } = plan
  const styles = useStyles()
  const dispatch = useAppDispatch()
  const list = useRef<FlashListRef<PlanDay>>(null)
  const firstShown = getFirstShown(selectedIndex)
  const [initialIndex] = useState(firstShown)

  const scrolledTo = useRef(initialIndex)
  useEffect(() => {
    if (scrolledTo.current === firstShown) return
    scrolledTo.current = firstShown
    void list.current?.scrollToIndex({ index: firstShown, animated: true })
  }, [firstShown])

  const loadDaysInView = useMemo(
    () =>
      debounce(({ viewableItems }: { viewableItems: ViewToken<PlanDay>[] }) => {
        const first = Math.min(...viewableItems.map(({ index }) => index ?? 0))
        dispatch(loadMoreDays({ planId, first, count: viewableItems.length }))
      }, LOAD_DELAY),
    [dispatch, planId],
  )
  useEffect(() => loadDaysInView.cancel, [loadDaysInView])

  return (
    <View style={styles.strip} role="tablist">
      <PerformantList
        ref={list}
        testID="plan-day-strip"
        horizontal
        showsHorizontalScrollIndicator={false}
        data={plan.days}
        keyExtractor={getKey}
        initialScrollIndex={initialIndex}
        onViewableItemsChanged={loadDaysInView}
        renderItem={({ item: day, index }) => (
          <DayCell
            index={index}
            startDate={status.isStarted ? plan.startDate : null}
            isSelected={index === selectedIndex}
            isCompleted={day.completed}
            isDimmed={!hasItems(day) && !day.completed}
            isPlanEmpty={status.isEmpty}
            onSelect={onSelect}
          />
        )}
      />
    </View>
  )
}

const useStyles = makeStyles(() => ({ strip: { height: getDayCellSize().height } }))
