import { useCallback, useRef, useState } from 'react'
import type { ViewInstance } from 'react-native'

import type { TextTooltipProps } from '@/components/overlays/TextTooltip'
import { translateText } from '@/i18n/translate'

const HIDDEN = { visible: false, position: { top: 0, left: 0 }, text: '' }
/** With the badge's own height, this lifts the tooltip clear of the badge. */
const LIFT = 30

/** Explains the badge of an approved Bible. `screenRef` belongs on the tooltip's parent. */
export function useVerifiedTooltip() {
  const screenRef = useRef<ViewInstance>(null)
  const [tooltipData, setTooltipData] = useState<Omit<TextTooltipProps, 'onClose'>>(HIDDEN)

  const handleShowTooltip = useCallback((badge: ViewInstance) => {
    screenRef.current?.measureInWindow((_, screenTop) =>
      badge.measureInWindow((x, y, width, height) =>
        setTooltipData({
          visible: true,
          position: { top: Math.max(0, y - screenTop - LIFT - height), left: x + width / 2 },
          text: translateText('approvedTranslation'),
        }),
      ),
    )
  }, [])
  const handleHideTooltip = useCallback(() => setTooltipData(HIDDEN), [])

  return { screenRef, tooltipData, handleShowTooltip, handleHideTooltip }
}
