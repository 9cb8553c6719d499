/*
 * Puts thousands of rows into one list to try scrolling, loading more and swipe actions. Rows live
 * in state, and timers of one second stand in for requests. The line at the top reports presses
 * and unfollowing, so the outcome can be read from the page.
 */
import { useMemo, useRef, useState } from 'react'

import { Button } from '@/components/controls/Button'
import { List, type ListHandle } from '@/components/list/List'
import type { ListRow } from '@/components/rows/ListRow'
import { Text } from '@/components/Text'

const PAGE = 3000
const COUNTRIES = ['BR', 'KE', 'MX', 'IN', 'ES', 'KR', 'US']

/**
 * Every third row is a country, the others are playlists. At 0, 3, 6 and 9 the codes are BR, IN,
 * US and MX, because 9 % 7 is 2.
 */
const makePage = (from: number) =>
  Array.from({ length: PAGE }, (_, at): ListRow => ({
    id: from + at,
    type: at % 3 ? 'PLAYLIST' : 'COUNTRY',
    countryCode: at % 3 ? undefined : COUNTRIES[at % COUNTRIES.length],
    title: `Row ${from + at}`,
    description: '12 Verses • 1 hr, 5 min',
  }))

export default function LongList() {
  const [rows, setRows] = useState(() => makePage(0))
  const [isLoadingMore, setIsLoadingMore] = useState(false)
  const [event, setEvent] = useState('Nothing yet')
  const list = useRef<ListHandle>(null)
  // Keeps the same data object when just the event text or the loading flag changes.
  const data = useMemo(() => [{ data: rows }], [rows])

  // The list may ask again while a page is on its way; such calls are dropped until the flag is
  // cleared.
  function loadMore() {
    if (isLoadingMore) return
    setIsLoadingMore(true)
    setTimeout(() => {
      setRows((shown) => [...shown, ...makePage(shown.length)])
      setIsLoadingMore(false)
    }, 1000)
  }

  // Acts out a stop that fails: the row is marked as stopping for a second, then returns to normal
  // and stays. If it was deleted meanwhile, no id matches and nothing changes.
  function failToStop({ id }: ListRow) {
    const mark = (isStopping: boolean) =>
      setRows((shown) => shown.map((row) => (row.id === id ? { ...row, isStopping } : row)))
    mark(true)
    setTimeout(() => mark(false), 1000)
  }

  return (
    <>
      <Text testID="event" style={{ padding: 24 }}>
        {event}
      </Text>
      <List
        data={data}
        listRef={list}
        hasSections={false}
        onItemPressed={({ title }) => setEvent(`Pressed ${title}`)}
        onLoadMore={loadMore}
        isLoadingMore={isLoadingMore}
        itemsCanSwipe
        rightSwipeActions={[
          { type: 'STOP', onPress: failToStop },
          { type: 'DELETE', onPress: ({ id }) => setRows(rows.filter((row) => row.id !== id)) },
        ]}
        leftSwipeActions={[{ type: 'UNFOLLOW', onPress: () => setEvent('Unfollowed') }]}
      />
      <Button
        text="To row 1500"
        onPress={() => list.current?.scrollToRow(1500)}
        style={{ marginHorizontal: 24 }}
      />
    </>
  )
}
