import { Rect } from 'react-native-svg'

import { ms, s, vs } from '@/theme/scale'

/** The height of a `ListItem` with two lines of text. */
export const getListItemHeight = () => Math.max(s(52), vs(52)) + vs(32)

/** The shapes of one `ListItem` whose top is at `top`, to be placed inside a `Skeleton`. */
export function ListItemSkeleton({ top }: { top: number }) {
  const middle = top + getListItemHeight() / 2
  const line = { x: s(68), height: s(10), rx: s(2) }
  return (
    <>
      <Rect x={0} y={middle - s(26)} width={s(52)} height={s(52)} rx={ms(5)} />
      <Rect {...line} y={middle - vs(14) - s(5)} width={s(250)} />
      <Rect {...line} y={middle + vs(14) - s(5)} width={s(180)} />
    </>
  )
}
