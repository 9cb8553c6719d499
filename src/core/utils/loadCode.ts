import { log } from './log'

const RETRY_DELAY = 5000

/**
 * Fetches code that the first script lacks, again and again until it is there. For code that no screen
 * waits for: a screen offers the retry itself. Returns the function that gives up.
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
