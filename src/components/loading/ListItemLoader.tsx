/*
 * Draws placeholder rows inside one `Skeleton`, optionally below a line of circles and a search
 * bar. The shapes share one coordinate space, so each optional part pushes down what follows it.
 */
import type { StyleProp, ViewStyle } from 'react-native'
import { Circle, Rect } from 'react-native-svg'

import { ms, s, vs } from '@/theme/scale'

import { getListItemHeight, ListItemSkeleton } from './ListItemSkeleton'
import { Skeleton } from './Skeleton'

/**
 * With the step of 23.5 used below, the circles are centred at 3%, 26.5%, 50%, 73.5% and 97% of
 * the width.
 */
const FILTER_CIRCLES = [0, 1, 2, 3, 4]

interface Props {
  numberItems?: number
  hasSearchBar?: boolean
  hasFilterCircles?: boolean
  containerStyle?: StyleProp<ViewStyle>
}

/** Placeholder for a list while its first page loads. */
export function ListItemLoader(props: Props) {
  const { numberItems = 6, hasSearchBar, hasFilterCircles, containerStyle } = props
  const searchBarTop = hasFilterCircles ? s(40) + vs(12) : 0
  // The bar is vs(48) high, which leaves vs(8) above the first row.
  const firstRowTop = searchBarTop + (hasSearchBar ? vs(56) : 0)
  return (
    <Skeleton style={[{ paddingHorizontal: ms(24) }, containerStyle]} testID="list-item-loader">
      {hasFilterCircles &&
        FILTER_CIRCLES.map((at) => (
          <Circle key={at} cx={`${3 + 23.5 * at}%`} cy={s(20)} r={s(10)} />
        ))}
      {hasSearchBar && <Rect x={0} y={searchBarTop} width="100%" height={vs(48)} rx={5} />}
      {Array.from({ length: numberItems }, (_, item) => (
        <ListItemSkeleton key={item} top={firstRowTop + item * getListItemHeight()} />
      ))}
    </Skeleton>
  )
}
