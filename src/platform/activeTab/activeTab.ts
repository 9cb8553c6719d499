import type { ShareActiveTab } from './types'

/** Tabs that still run an earlier version use this name too. */
const NAME = 'tavora-turn'
const ASK_INTERVAL = 250
/** A tab that leaves this many requests unanswered is frozen, and its lock is taken from it. */
const MAX_UNANSWERED = 6

/** A tab that gives way to "borrow" takes the role back as soon as the other one has sent its calls. */
type Message = 'ask' | 'borrow'

/** The tab that was opened or used last is the active one. It holds a Web Lock. */
export const shareActiveTab: ShareActiveTab = (handlers) => {
  // Web Locks exist only in secure contexts.
  if (typeof document === 'undefined' || !('locks' in navigator)) {
    void handlers.onActivate()
    return () => {}
  }

  const channel = new BroadcastChannel(NAME)
  let isClaimed = false
  let isWantedBack = false
  let unanswered = 0
  let handOver: ((message?: Message) => void) | undefined

  channel.onmessage = ({ data }) => {
    if (data === 'wait') unanswered = 0
    else if (handOver) {
      channel.postMessage('wait')
      handOver(data)
    }
  }

  /** Resolves with the function that releases the lock. */
  const acquire = (message: Message, onReplaced: () => void) =>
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
        if (++unanswered <= MAX_UNANSWERED) return channel.postMessage(message)
        clearInterval(asking)
        waiting.abort()
        void request({ steal: true })
      }, ASK_INTERVAL)
      void request({ signal: waiting.signal })
      channel.postMessage(message)
    })

  async function claim(message: Message = 'ask') {
    isWantedBack = isClaimed
    if (isClaimed) return
    isClaimed = true
    let isReplaced = false
    const release = await acquire(message, () => {
      isReplaced = true
      handOver?.()
    })
    const asked = new Promise<Message | undefined>((resolve) => (handOver = resolve))
    await handlers.onActivate()
    // Only the first message counts: if this tab is used again before the role is handed over, it wants it back.
    isWantedBack = (await asked) === 'borrow'
    await handlers.onDeactivate(isReplaced)
    handOver = undefined
    release()
    isClaimed = false
    if (isWantedBack && !isReplaced) void claim()
  }

  const onUse = () => document.hidden || void claim()
  for (const type of ['pointerdown', 'keydown', 'visibilitychange']) {
    addEventListener(type, onUse, { capture: true })
  }
  // Only the window's own: an element also gets the focus from code, as when a dialog opens.
  addEventListener('focus', onUse)
  void claim()
  return () => void claim('borrow')
}
