import { isValidElement, memo, type RefObject, useCallback } from 'react'
import { shallowEqual } from 'react-redux'

import type { SwipeActionTypes } from '@/core/appTypes'
import { useLatest } from '@/core/utils/useLatest'

import { ListItem } from '../rows/ListItem'
import type { ListRow } from '../rows/ListRow'
import { SwipeableRow } from '../rows/SwipeableRow'
import type { VerifiedIconPress } from '../rows/VerifiedIcon'
import { getRowText, type RowEntry } from './listEntries'

interface SwipeAction<Row> {
  type: SwipeActionTypes
  onPress: (row: Row) => void
}

type SwipeActions<Row> = SwipeAction<Row>[] | ((row: Row) => SwipeAction<Row>[])

/** None of these needs to be memoised. */
export interface RowOptions<Row> {
  /** `index` is the row's position in its section. */
  onItemPressed?: (row: Row, index: number) => void
  onVerifiedIconPress?: VerifiedIconPress
  itemsCanSwipe?: boolean
  rightSwipeActions?: SwipeActions<Row>
  leftSwipeActions?: SwipeActions<Row>
}

type Side = 'rightSwipeActions' | 'leftSwipeActions'

function getActions<Row>(options: RowOptions<Row>, side: Side, row: Row) {
  const actions = options.itemsCanSwipe ? options[side] : undefined
  return typeof actions === 'function' ? actions(row) : (actions ?? [])
}

interface Props<Row> {
  entry: RowEntry<Row>
  /** Callbacks are read at press time, so that a new function does not re-render every row. */
  options: RefObject<RowOptions<Row>>
  isPressable: boolean
  hasBadgePress: boolean
  /** Absent in a list without swiping. */
  swipeTypes?: Record<Side, SwipeActionTypes[]>
}

function EntryRow<Row extends ListRow>(props: Props<Row>) {
  const { entry, options, isPressable, hasBadgePress, swipeTypes } = props
  const { row, index, key } = entry

  const item = (
    <ListItem
      row={row}
      text={getRowText(row)}
      onPress={isPressable ? () => options.current.onItemPressed?.(row, index) : undefined}
      onVerifiedIconPress={
        hasBadgePress ? (badge) => options.current.onVerifiedIconPress?.(badge) : undefined
      }
    />
  )
  if (!swipeTypes) return item

  const getButtons = (side: Side) =>
    swipeTypes[side].map((type, at) => ({
      type,
      onPress: () => getActions(options.current, side, row)[at]?.onPress(row),
    }))

  return (
    <SwipeableRow
      rowKey={key}
      rightActions={getButtons('rightSwipeActions')}
      leftActions={getButtons('leftSwipeActions')}
      isStopping={row.isStopping}
    >
      {item}
    </SwipeableRow>
  )
}

function getFlatParts<Row extends ListRow>({ entry, swipeTypes, ...flags }: Props<Row>) {
  const { description, actionItem, ...fields } = entry.row
  const place = { ...flags, key: entry.key, index: entry.index }
  const { type, props } = isValidElement(actionItem)
    ? actionItem
    : { type: actionItem, props: null }
  const { rightSwipeActions, leftSwipeActions } = swipeTypes ?? {}
  return [place, fields, description, { type }, props, rightSwipeActions, leftSwipeActions]
}

/** Mappers create new row objects every time, so rows are compared by value. */
function arePropsEqual<Row extends ListRow>(before: Props<Row>, after: Props<Row>) {
  const next = getFlatParts(after)
  return getFlatParts(before).every((part, at) => shallowEqual(part, next[at]))
}

// `memo` drops a component's type parameters.
const MemoisedRow = memo(EntryRow, arePropsEqual) as typeof EntryRow

/**
 * Returns the function that renders a list's rows. Only rows whose record has changed re-render.
 * The function itself changes as rarely as possible, because a list calls a new one for every row.
 */
export function useRowRenderer<Row extends ListRow>(options: RowOptions<Row>) {
  const latest = useLatest(options)
  const isPressable = !!options.onItemPressed
  const hasBadgePress = !!options.onVerifiedIconPress
  // The swipe buttons may depend on the screen's state, so they are checked whenever it renders.
  const swipe = options.itemsCanSwipe ? options : undefined

  return useCallback(
    (entry: RowEntry<Row>) => {
      const getTypes = (side: Side) =>
        swipe ? getActions(swipe, side, entry.row).map(({ type }) => type) : []
      const swipeTypes = swipe && {
        rightSwipeActions: getTypes('rightSwipeActions'),
        leftSwipeActions: getTypes('leftSwipeActions'),
      }
      return (
        <MemoisedRow
          entry={entry}
          options={latest}
          isPressable={isPressable}
          hasBadgePress={hasBadgePress}
          swipeTypes={swipeTypes}
        />
      )
    },
    [latest, isPressable, hasBadgePress, swipe],
  )
}
