import { useCallback, type Dispatch, type SetStateAction } from 'react'

/** Flips a flag at once and acts after the delay: closes a menu, then runs the chosen entry. */
export function useToggleValueWithDelay(setFlag: Dispatch<SetStateAction<boolean>>, delay = 500) {
  return useCallback(
    (act: () => void) => {
      setFlag((flag) => !flag)
      // The timer outlives the screen on purpose: the user has made the choice.
      if (delay > 0) setTimeout(act, delay)
      else act()
    },
    [setFlag, delay],
  )
}
