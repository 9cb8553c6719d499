import { useEffect, useState } from 'react'

/** Below this, what the service sends would soon move what the device shows meanwhile. */
const PATIENCE = 3000

/** Whether a load has taken so long that the device should show what it holds itself. */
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
