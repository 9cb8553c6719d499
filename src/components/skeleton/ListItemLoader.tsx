import type { StyleProp, ViewStyle } from 'react-native'
import { Circle, Rect } from 'react-native-svg'

import { ms, s, vs } from '@/theme/scale'

import { ListItemSkeleton } from './ListItemSkeleton'
import { Skeleton } from './Skeleton'

const FILTER_CIRCLES = [0, 1, 2, 3, 4]

interface Props {
  numberItems?: number
  hasSearchBar?: boolean
  hasFilterCircles?: boolean
  containerStyle?: StyleProp<ViewStyle>
}

/** Placeholder for a list while its first page loads. */
export function ListItemLoader({ numberItems = 6, containerStyle, ...above }: Props) {
  const { hasSearchBar, hasFilterCircles } = above
  return (
    <Skeleton style={[{ paddingHorizontal: ms(24) }, containerStyle]} testID="list-item-loader">
      {hasFilterCircles &&
        FILTER_CIRCLES.map((at) => <Circle key={at} cx={s(73 * at + 16)} cy={vs(32)} r={s(12)} />)}
      {hasSearchBar && (
        <Rect x={0} y={hasFilterCircles ? vs(80) : 0} width="100%" height={vs(45)} rx={ms(5)} />
      )}
      {Array.from({ length: numberItems }, (_, item) => (
        <ListItemSkeleton key={item} item={item} {...above} />
      ))}
    </Skeleton>
  )
}
