/*
 * Draws the Google logo as four stroked arcs in a square of 24 units, scaled to the given size.
 */
import Svg, { Path } from 'react-native-svg'

/**
 * The colours also serve as React keys.
 */
const arcs = {
  '#EA4335': 'M18.4 5.6A9 9 0 0 0 4 7.9',
  '#FBBC05': 'M4 7.9a9 9 0 0 0 0 8.2',
  '#34A853': 'M4 16.1a9 9 0 0 0 14 2.6',
  '#4285F4': 'M18 18.7A9 9 0 0 0 21 12h-9',
}

export function GoogleLogo({ size }: { size: number }) {
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" fill="none" strokeWidth={4.2}>
      {Object.entries(arcs).map(([color, arc]) => (
        <Path key={color} d={arc} stroke={color} />
      ))}
    </Svg>
  )
}
