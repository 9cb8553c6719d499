import { useRef, useState } from 'react'

/**
 * Lets one write run at a time, however often its button is pressed. A write that resolves to true
 * leaves the button busy, since it closes the screen.
 */
export function useSendOnce() {
  const [isSending, setIsSending] = useState(false)
  // The state alone would miss a second press before the next render.
  const isTaken = useRef(false)

  async function sendOnce(write: () => Promise<boolean>) {
    if (isTaken.current) return
    isTaken.current = true
    setIsSending(true)
    if (await write()) return
    isTaken.current = false
    setIsSending(false)
  }

  return { isSending, sendOnce }
}
