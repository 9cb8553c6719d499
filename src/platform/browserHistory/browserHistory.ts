import type { BackTarget, BrowserHistory } from './types'

// The history holds one entry for each step that "back" can take, and nothing else: the URL never
// changes, so no parameter of a screen ends up in it.

const interceptors: { onBack: () => void }[] = []
let target: BackTarget | undefined
let shownDepth = 0
/** The deepest entry that "back" has left since the user last touched the page. */
let leftDepth = 0
let isTravelling = false
let timer: ReturnType<typeof setTimeout> | undefined

function readDepth() {
  const state: unknown = history.state
  const depth = typeof state === 'object' && state && 'depth' in state && state.depth
  return typeof depth === 'number' ? depth : 0
}

function matchHistory() {
  // History traversal is asynchronous, and an entry pushed meanwhile would change where it ends.
  if (!target || isTravelling) return
  const depth = target.getDepth() + interceptors.length
  if (depth === shownDepth) return

  // Chrome treats a page that pushes an entry in response to "back" as a trap, and then skips all
  // of its entries. So the entries that were just left are reused.
  if (depth < shownDepth || depth <= leftDepth) {
    isTravelling = true
    history.go(depth - shownDepth)
  } else {
    while (shownDepth < depth) history.pushState({ depth: ++shownDepth }, '')
  }
}

/**
 * Escape works like "back" on an overlay. Modals close themselves and stop the event. In a text field,
 * Escape may only cancel a word that is being composed.
 */
function handleKeyUp({ key, target: element }: KeyboardEvent) {
  const isInField = element instanceof Element && element.matches('input, textarea')
  if (key === 'Escape' && !isInField) interceptors.at(-1)?.onBack()
}

function forgetLeftEntries() {
  leftDepth = 0
}

/** Waits for the render, in which a sheet may close just as a screen opens. */
function matchHistorySoon() {
  clearTimeout(timer)
  timer = setTimeout(matchHistory)
}

function handlePopState() {
  const presses = isTravelling ? 0 : shownDepth - readDepth()
  if (presses > 0) leftDepth = Math.max(leftDepth, shownDepth)
  isTravelling = false
  shownDepth = readDepth()

  const waiting = [...interceptors]
  for (let press = 0; press < presses; press++) {
    const interceptor = waiting.pop()
    if (interceptor) interceptor.onBack()
    else target?.goBack()
  }
  // Undoes "forward", which a phone does not have, and a "back" that the screen prevented.
  matchHistorySoon()
}

export const browserHistory: BrowserHistory = {
  follow(newTarget) {
    target = newTarget
    // After a reload the entries of the previous page load are still there.
    shownDepth = readDepth()
    matchHistory()
    const listening = new AbortController()
    const options = { capture: true, signal: listening.signal }
    addEventListener('popstate', handlePopState, options)
    addEventListener('keyup', handleKeyUp, { signal: listening.signal })
    for (const event of ['pointerdown', 'keydown', 'pagehide']) {
      addEventListener(event, forgetLeftEntries, options)
    }
    const unsubscribe = newTarget.subscribe(matchHistorySoon)
    return () => {
      target = undefined
      listening.abort()
      unsubscribe()
    }
  },

  interceptBack(onBack) {
    const interceptor = { onBack }
    interceptors.push(interceptor)
    matchHistorySoon()
    return () => {
      const index = interceptors.indexOf(interceptor)
      if (index >= 0) interceptors.splice(index, 1)
      matchHistorySoon()
    }
  },
}
