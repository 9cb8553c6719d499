import { View } from 'react-native'

import { layout } from '@/theme/layout'
import { useColors } from '@/theme/ThemeProvider'

import { ProgressRing } from './ProgressRing'

/** A download under way, at the size of an icon. `share` runs from 0 to 1. */
export function DownloadRing({ share, label }: { share: number; label: string }) {
  const { greenBrand } = useColors()
  const percentage = Math.round(100 * share)
  return (
    <View accessible role="progressbar" aria-label={label} aria-valuenow={percentage}>
      <ProgressRing percentage={percentage} size={layout.HEADER_ICON_SIZE} color={greenBrand} />
    </View>
  )
}
