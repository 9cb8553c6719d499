import { log } from './log'

const RETRY_DELAY = 5000

/**
 * Fetches code that is not in the first script, and tries again until that succeeds. Returns a function that
 * cancels this. Not for the code of a screen, which shows "Try again" instead.
 */
export function loadCode<Code>(importCode: () => Promise<Code>, onLoaded: (code: Code) => void) {
  let isWanted = true
  async function load() {
    const code = await importCode().catch((error: unknown) => log('Code not loaded', error))
    if (!isWanted) return
    if (code) onLoaded(code)
    else setTimeout(() => void load(), RETRY_DELAY)
  }
  void load()
  return () => {
    isWanted = false
  }
}
