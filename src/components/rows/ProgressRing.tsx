import Svg, { Circle } from 'react-native-svg'

import { s } from '@/theme/scale'
import { useColors } from '@/theme/ThemeProvider'

const SIZE = 30
const THICKNESS = 9
const CENTRE = SIZE / 2
const RADIUS = (SIZE - THICKNESS) / 2
const LENGTH = 2 * Math.PI * RADIUS

interface Props {
  percentage: number
  size?: number
  color?: string
}

export function ProgressRing({ percentage, size = s(SIZE), color }: Props) {
  const colors = useColors()
  const ring = { cx: CENTRE, cy: CENTRE, r: RADIUS, strokeWidth: THICKNESS, fill: 'none' }
  return (
    <Svg width={size} height={size} viewBox={`0 0 ${SIZE} ${SIZE}`} testID="progress-ring">
      <Circle {...ring} stroke={colors.twelvePercentWhite} />
      {percentage > 0 && (
        <Circle
          {...ring}
          stroke={color ?? colors.brandRed}
          strokeDasharray={[(LENGTH * percentage) / 100, LENGTH]}
          transform={`rotate(-90 ${CENTRE} ${CENTRE})`}
        />
      )}
    </Svg>
  )
}
