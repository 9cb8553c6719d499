/*
 * Draws the placeholder of a loading plan: a row of boxes for the days, then a short bar, a
 * dividing line and three list rows.
 */
import { Rect } from 'react-native-svg'

import { getListItemHeight, ListItemSkeleton } from '@/components/loading/ListItemSkeleton'
import { Skeleton } from '@/components/loading/Skeleton'
import { layout } from '@/theme/layout'
import { ms, s, vs } from '@/theme/scale'

/**
 * The boxes stand 68 apart, the same step as the width in `getDayCellSize`, so they line up with
 * the cells that follow.
 */
const MOST_BOXES = 5

/** Its shapes stand where the reminder, the days and the passages will. */
export function PlanDetailLoader({ numberDays }: { numberDays: number | undefined }) {
  // `||` treats 0 like an unknown number. A plan of 3 days draws 3 boxes, one of 30 draws 5, and
  // so does one whose length is unknown.
  const length = Math.min(numberDays || MOST_BOXES, MOST_BOXES)
  return (
    <Skeleton style={{ paddingHorizontal: layout.SCREEN_MARGIN }} testID="plan-detail-loader">
      {Array.from({ length }, (_, day) => (
        <Rect key={day} x={s(68 * day)} y={vs(64)} width={s(52)} height={vs(60)} rx={ms(5)} />
      ))}
      <Rect x={0} y={vs(157)} width={s(120)} height={s(10)} rx={s(2)} />
      <Rect x={0} y={vs(188)} width="100%" height={1} />
      {[0, 1, 2].map((item) => (
        <ListItemSkeleton key={item} top={vs(189) + item * getListItemHeight()} />
      ))}
    </Skeleton>
  )
}
