import { useEffect, useState } from 'react'

/** Long enough that the rows seldom change a moment later, when the response arrives. */
const PATIENCE = 3000

/**
 * Whether a load takes so long that the screen should show what the device has stored, or else that it is
 * still loading.
 */
export function useIsSlow(isLoading: boolean) {
  const [isSlow, setIsSlow] = useState(false)
  useEffect(() => {
    if (!isLoading) return
    const timer = setTimeout(() => setIsSlow(true), PATIENCE)
    return () => {
      clearTimeout(timer)
      setIsSlow(false)
    }
  }, [isLoading])
  return isSlow
}
