/*
 * Lets plan days be dragged, pressed and deleted, and reports the latest drag or press as text
 * above the list.
 */
import { useState } from 'react'

import { Icon } from '@/components/Icon'
import { ReorderableList } from '@/components/list/ReorderableList'
import { getMappedPlanDays } from '@/components/rows/planRows'
import { Text } from '@/components/Text'

const days = Array.from({ length: 20 }, (_, at) => ({ id: String(at) }))

export default function Reorder() {
  const [rows, setRows] = useState(() => getMappedPlanDays(days, <Icon name="chevron-right" />))
  const [event, setEvent] = useState('Nothing yet')
  return (
    <>
      <Text testID="event" style={{ padding: 24 }}>
        {event}
      </Text>
      <ReorderableList
        data={rows}
        onDragEnd={({ data }) => {
          // Storing the new order keeps the rows where they were dropped. The text names the first
          // four ids: moving the first day to third place gives "Order 1 2 0 3".
          setRows(data)
          setEvent(
            `Order ${data
              .slice(0, 4)
              .map(({ id }) => id)
              .join(' ')}`,
          )
        }}
        onItemPressed={({ title }) => setEvent(`Pressed ${title}`)}
        itemsCanSwipe
        rightSwipeActions={[
          { type: 'DELETE', onPress: ({ id }) => setRows(rows.filter((row) => row.id !== id)) },
        ]}
      />
    </>
  )
}
