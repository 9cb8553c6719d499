import type { ComponentProps } from 'react'

import { Tooltip } from './Tooltip'
import { TooltipShield } from './TooltipShield'
import { usePlaceTooltip, type VerseAnchors } from './usePlaceTooltip'
import type { Selection } from './useSelectVerses'

interface Props extends Omit<ComponentProps<typeof Tooltip>, 'location'> {
  pressed: Selection['pressed']
  anchors: VerseAnchors
}

/** The tooltip beside the selected verses. Only this part re-renders once its place is known. */
export function VerseMenu({ pressed, anchors, ...tooltip }: Props) {
  const location = usePlaceTooltip(pressed, anchors)
  const content = tooltip.isHighlightsMenuVisible ? 'colors' : 'buttons'
  return (
    <>
      {location && <Tooltip location={location} {...tooltip} />}
      <TooltipShield content={location && content} top={location?.top} />
    </>
  )
}
