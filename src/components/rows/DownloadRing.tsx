import { View } from 'react-native'

import { layout } from '@/theme/layout'
import { s } from '@/theme/scale'
import { useColors } from '@/theme/ThemeProvider'

import { ProgressRing } from './ProgressRing'

interface Props {
  /** From 0 to 1. */
  share: number
  label: string
  size?: number
}

/** A download under way, in place of its icon. */
export function DownloadRing({ share, label, size = layout.HEADER_ICON_SIZE }: Props) {
  const { success, progressTrack } = useColors()
  const percentage = Math.round(100 * share)
  return (
    <View accessible role="progressbar" aria-label={label} aria-valuenow={percentage}>
      <ProgressRing
        percentage={percentage}
        size={size}
        thickness={s(2)}
        color={success}
        trackColor={progressTrack}
      />
    </View>
  )
}
