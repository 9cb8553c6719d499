import Svg, { Circle } from 'react-native-svg'

import { s } from '@/theme/scale'
import { useColors } from '@/theme/ThemeProvider'

interface Props {
  percentage: number
  size?: number
  thickness?: number
  color?: string
  trackColor?: string
}

export function ProgressRing({ percentage, size = s(30), thickness = s(9), ...props }: Props) {
  const colors = useColors()
  const { color = colors.brand, trackColor = colors.tint } = props
  const centre = size / 2
  const radius = (size - thickness) / 2
  const length = 2 * Math.PI * radius
  const ring = { cx: centre, cy: centre, r: radius, strokeWidth: thickness, fill: 'none' }
  return (
    <Svg width={size} height={size} testID="progress-ring">
      <Circle {...ring} stroke={trackColor} />
      {percentage > 0 && (
        <Circle
          {...ring}
          stroke={color}
          strokeDasharray={[(length * percentage) / 100, length]}
          transform={`rotate(-90 ${centre} ${centre})`}
        />
      )}
    </Svg>
  )
}
