import { useRef, useState } from 'react'

/**
 * Runs one write at a time, however often its button is pressed. `write` resolves to true if it
 * closes the screen; the button then stays busy.
 */
export function useSendOnce() {
  const [isSending, setIsSending] = useState(false)
  // The state alone would miss a second press before the next render.
  const isRunning = useRef(false)

  async function sendOnce(write: () => Promise<boolean>) {
    if (isRunning.current) return
    isRunning.current = true
    setIsSending(true)
    if (await write()) return
    isRunning.current = false
    setIsSending(false)
  }

  return { isSending, sendOnce }
}
