import { fireEvent, render, screen } from '@testing-library/react-native'
import { AccessibilityInfo } from 'react-native'

import { TooltipTypes } from '@/core/appTypes'

import { Tooltip } from './Tooltip'

test.each([false, true])(
  'a screen reader, which cannot leave the tooltip, can close it; colours shown: %s',
  async (isHighlightsMenuVisible) => {
    jest.spyOn(AccessibilityInfo, 'isScreenReaderEnabled').mockResolvedValue(true)
    const onTooltipPress = jest.fn()
    render(
      <Tooltip
        location={{ top: 0, isBelow: true }}
        offersStream
        hasStreamingAudio
        isHighlightsMenuVisible={isHighlightsMenuVisible}
        isBusy={() => false}
        onTooltipPress={onTooltipPress}
        onHighlightColorPress={jest.fn()}
      />,
    )
    expect(screen.queryByLabelText('close tooltip')).toBeNull()

    fireEvent.press(await screen.findByLabelText('close tooltip'))
    expect(onTooltipPress).toHaveBeenCalledWith(TooltipTypes.CLOSE)
  },
)
