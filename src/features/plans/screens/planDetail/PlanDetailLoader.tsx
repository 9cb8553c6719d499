import { Rect } from 'react-native-svg'

import { ListItemSkeleton } from '@/components/skeleton/ListItemSkeleton'
import { Skeleton } from '@/components/skeleton/Skeleton'
import { layout } from '@/theme/layout'
import { ms, s, vs } from '@/theme/scale'

const MOST_BOXES = 5

export function PlanDetailLoader({ numberDays }: { numberDays: number | undefined }) {
  const length = Math.min(numberDays || MOST_BOXES, MOST_BOXES)
  return (
    <Skeleton style={{ paddingHorizontal: layout.SCREEN_MARGIN }} testID="plan-detail-loader">
      {Array.from({ length }, (_, day) => (
        <Rect key={day} x={s(68 * day)} y={vs(24)} width={s(52)} height={vs(60)} rx={ms(5)} />
      ))}
      <Rect x={0} y={vs(112)} width={s(120)} height={s(10)} rx={s(2)} />
      <Rect x={0} y={vs(144)} width="100%" height={1} />
      {[1.5, 2.5, 3.5].map((item) => (
        <ListItemSkeleton key={item} item={item} />
      ))}
    </Skeleton>
  )
}
