import type { ShareActiveTab } from './types'

/** Tabs that still run an earlier version use this name too. */
const NAME = 'tavora-turn'
const ASK_INTERVAL = 250
/** A tab that leaves this many requests unanswered is frozen, and its lock is taken from it. */
const MAX_UNANSWERED = 6

/** The tab that was opened or used last is the active one. It holds a Web Lock. */
export const shareActiveTab: ShareActiveTab = (handlers) => {
  // Web Locks exist only in secure contexts.
  if (typeof document === 'undefined' || !('locks' in navigator)) {
    void handlers.onActivate(() => false)
    return () => {}
  }

  // "ask" says that its sender is in use now, "borrow" that it waits for the lock, and "wait" is the response of the
  // active tab. Earlier versions send "ask" for both.
  const channel = new BroadcastChannel(NAME)
  let isClaimed = false
  /** Whether this tab was used last. Any other one only borrows the role from it. */
  let isInUse = false
  let isWantedBack = false
  let unanswered = 0
  let handOver: (() => void) | undefined

  channel.onmessage = ({ data }) => {
    if (data === 'wait') return void (unanswered = 0)
    if (data === 'ask') isInUse = false
    if (!handOver) return
    channel.postMessage('wait')
    handOver()
  }

  /** Resolves with the function that releases the lock. */
  const acquire = (onReplaced: () => void) =>
    new Promise<() => void>((resolve) => {
      const waiting = new AbortController()
      const request = (options: LockOptions) =>
        navigator.locks
          .request(NAME, options, () => {
            clearInterval(asking)
            return new Promise<void>((release) => resolve(release))
          })
          .catch(() => {
            if (!options.signal?.aborted) onReplaced()
          })
      unanswered = 0
      const asking = setInterval(() => {
        if (++unanswered <= MAX_UNANSWERED) return channel.postMessage('borrow')
        clearInterval(asking)
        waiting.abort()
        void request({ steal: true })
      }, ASK_INTERVAL)
      void request({ signal: waiting.signal })
      channel.postMessage('borrow')
    })

  async function claim() {
    isWantedBack = isClaimed
    if (isClaimed) return
    isClaimed = true
    let isReplaced = false
    const release = await acquire(() => {
      isReplaced = true
      handOver?.()
    })
    let isAsked = false
    const asked = new Promise<void>((resolve) => {
      handOver = () => {
        isAsked = true
        resolve()
      }
    })
    // The tab in use wants the role back already, but its message may have come before this tab had the lock.
    if (!isInUse) {
      const { pending } = await navigator.locks.query()
      if (pending?.some(({ name }) => name === NAME)) handOver?.()
    }
    await handlers.onActivate(() => isAsked)
    await asked
    isWantedBack = isInUse
    await handlers.onDeactivate(isReplaced ? 'replaced' : isInUse ? 'lent' : 'left')
    handOver = undefined
    release()
    isClaimed = false
    if (isWantedBack && !isReplaced) void claim()
  }

  function onUse() {
    if (document.hidden) return
    // Each time, since a tab that was frozen may have missed it.
    channel.postMessage('ask')
    isInUse = true
    void claim()
  }
  for (const type of ['pointerdown', 'keydown', 'visibilitychange']) {
    addEventListener(type, onUse, { capture: true })
  }
  // Only the window's own: an element also gets the focus from code, as when a dialog opens.
  addEventListener('focus', onUse)
  onUse()
  // For a tab that was opened in the background.
  void claim()
  return () => void claim()
}
