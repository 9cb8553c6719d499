import { Rect } from 'react-native-svg'

import { ms, s, vs } from '@/theme/scale'

interface Props {
  /** The row's position; it may have a fraction. */
  item: number
  hasSearchBar?: boolean
  hasFilterCircles?: boolean
}

/** The shapes of one row, to be placed inside a `Skeleton`. */
export function ListItemSkeleton({ item, hasSearchBar, hasFilterCircles }: Props) {
  const top = 100 * item + (hasSearchBar ? 80 : 0) + (hasFilterCircles ? 70 : 0)
  return (
    <>
      <Rect x={s(85)} y={vs(top + 25)} width={s(250)} height={s(10)} rx={s(2)} />
      <Rect x={s(85)} y={vs(top + 55)} width={s(180)} height={s(10)} rx={s(2)} />
      <Rect x={0} y={vs(top + 20)} width={s(52)} height={s(52)} rx={ms(5)} />
    </>
  )
}
