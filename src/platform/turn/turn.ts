import type { TakeTurns } from './types'

const NAME = 'tavora-turn'
const ASK_INTERVAL = 250
/** A tab that leaves this many requests unanswered is frozen, and its lock is taken from it. */
const MAX_UNANSWERED = 6

/** The turn is a Web Lock that goes to the tab that was opened or used last. */
export const takeTurns: TakeTurns = (taker) => {
  // Web Locks exist only in secure contexts.
  if (typeof document === 'undefined' || !('locks' in navigator)) return void taker.onGain()

  const channel = new BroadcastChannel(NAME)
  let isClaimed = false
  let isWantedBack = false
  let unanswered = 0
  let handOver: (() => void) | undefined

  channel.onmessage = ({ data }) => {
    if (data === 'wait') unanswered = 0
    else if (handOver) {
      channel.postMessage('wait')
      isWantedBack = false
      handOver()
    }
  }

  /** Resolves with the function that releases the lock. */
  const acquire = (onLost: () => void) =>
    new Promise<() => void>((resolve) => {
      const waiting = new AbortController()
      const request = (options: LockOptions) =>
        navigator.locks
          .request(NAME, options, () => {
            clearInterval(asking)
            return new Promise<void>((release) => resolve(release))
          })
          .catch(() => {
            if (!options.signal?.aborted) onLost()
          })
      unanswered = 0
      const asking = setInterval(() => {
        if (++unanswered <= MAX_UNANSWERED) return channel.postMessage('ask')
        clearInterval(asking)
        waiting.abort()
        void request({ steal: true })
      }, ASK_INTERVAL)
      void request({ signal: waiting.signal })
      channel.postMessage('ask')
    })

  async function claim() {
    isWantedBack = isClaimed
    if (isClaimed) return
    isClaimed = true
    let isLost = false
    const release = await acquire(() => {
      isLost = true
      handOver?.()
    })
    const asked = new Promise<void>((resolve) => (handOver = resolve))
    await taker.onGain()
    await asked
    await taker.onYield(isLost)
    handOver = undefined
    release()
    isClaimed = false
    if (isWantedBack && !isLost) void claim()
  }

  const onUse = () => document.hidden || void claim()
  for (const type of ['pointerdown', 'keydown', 'visibilitychange']) {
    addEventListener(type, onUse, { capture: true })
  }
  // Only the window's own: an element also gets the focus from code, as when a dialog opens.
  addEventListener('focus', onUse)
  void claim()
}
