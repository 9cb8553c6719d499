export interface DebounceOptions {
  /** Runs the first call of a burst at once. Further calls still lead to one run at its end. */
  leading?: boolean
}

export interface Debounced<Args extends unknown[]> {
  (...args: Args): void
  /** Cancels the pending call. */
  cancel: () => void
  /** Runs the pending call now. */
  flush: () => void
}

/** Runs `callback` with the latest arguments once no call has come for `wait` ms. */
export function debounce<Args extends unknown[]>(
  callback: (...args: Args) => unknown,
  wait: number,
  { leading = false }: DebounceOptions = {},
): Debounced<Args> {
  let waitingArgs: Args | undefined
  let quietTimer: ReturnType<typeof setTimeout> | undefined

  function cancel() {
    clearTimeout(quietTimer)
    waitingArgs = quietTimer = undefined
  }

  function flush() {
    const args = waitingArgs
    cancel()
    if (args) callback(...args)
  }

  function debounced(...args: Args) {
    const startsBurst = quietTimer === undefined
    clearTimeout(quietTimer)
    quietTimer = setTimeout(flush, wait)
    if (startsBurst && leading) callback(...args)
    else waitingArgs = args
  }

  return Object.assign(debounced, { cancel, flush })
}
