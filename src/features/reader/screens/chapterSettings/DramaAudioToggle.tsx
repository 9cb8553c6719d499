import { useState } from 'react'

import { SwitchRow } from '@/components/controls/SwitchRow'
import { debounce } from '@/core/utils/debounce'
import { translateText } from '@/i18n/translate'

import { useSetting } from './useSetting'

/** Each change makes the player load another recording, so only the last of quick presses counts. */
const STORE_DELAY = 1000

export function DramaAudioToggle() {
  const [stored, store] = useSetting('dramaticReading')
  const [chosen, setChosen] = useState<boolean>()
  // Not cancelled when the screen closes: the choice has been made.
  const [storeLater] = useState(() => debounce(store, STORE_DELAY))

  return (
    <SwitchRow
      label={translateText('backgroundMusic')}
      value={chosen ?? stored}
      onValueChange={(value) => {
        setChosen(value)
        storeLater(value)
      }}
      testID="dramaAudioToggle"
    />
  )
}
