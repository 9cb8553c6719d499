import { useEffect } from 'react'
import { View } from 'react-native'

import { HorizontalScrollView } from '@/components/list/HorizontalScrollView'
import type { Plan } from '@/core/records/plan'
import { useDebounce } from '@/store/shared/hooks/useDebounce'
import { useAppDispatch } from '@/store/shared/storeHooks'

import { loadMoreDays } from '../../planDayActions'
import { hasItems } from '../../planProgress'
import { DayCell, getDayCellSize } from './DayCell'
import type { PlanStatus } from './usePlanDetail'
import { useStripWindow } from './useStripWindow'

/** Fast scrolling must not load every day that it passes. */
const LOAD_DELAY = 500
/** Cells rendered on each side of those in view. */
const OVERSCAN = 8

interface Props {
  plan: Plan
  status: PlanStatus
  selectedIndex: number
  onSelect: (index: number) => void
}

export function DayStrip({ plan, status, selectedIndex, onSelect }: Props) {
  const { id: planId, days } = plan
  const dispatch = useAppDispatch()
  const { width: cellWidth, height } = getDayCellSize()
  const { ref, scrollProps, first, countInView } = useStripWindow({
    count: days.length,
    cellWidth,
    // The selected day is the third visible one.
    target: Math.max(selectedIndex - 2, 0),
  })

  const settledFirst = useDebounce(first, LOAD_DELAY)
  useEffect(() => {
    dispatch(loadMoreDays({ planId, first: settledFirst, count: countInView }))
  }, [dispatch, planId, settledFirst, countInView, plan.state.loading])

  const from = Math.max(first - OVERSCAN, 0)
  return (
    <HorizontalScrollView
      {...scrollProps}
      ref={ref}
      testID="plan-day-strip"
      role="tablist"
      followsWheel
      // iPhones shift a mirrored row to the wrong side if it is narrower than the screen.
      contentContainerStyle={{ width: days.length * cellWidth, minWidth: '100%', height }}
    >
      <View style={{ width: from * cellWidth }} />
      {days.slice(from, first + countInView + OVERSCAN).map((day, at) => (
        <DayCell
          key={day.id}
          index={from + at}
          startDate={status.isStarted ? plan.startDate : null}
          isSelected={from + at === selectedIndex}
          isCompleted={day.completed}
          isDimmed={!hasItems(day) && !day.completed}
          isPlanEmpty={status.isEmpty}
          onSelect={onSelect}
        />
      ))}
    </HorizontalScrollView>
  )
}
