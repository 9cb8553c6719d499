import type { BackTarget, BrowserHistory } from './types'

// The history holds one entry for each step that "back" can take, and nothing else: the address
// never changes, so no parameter of a screen ends up in it.

const interceptors: { onBack: () => void }[] = []
let target: BackTarget | undefined
let shownDepth = 0
let isTravelling = false
let timer: ReturnType<typeof setTimeout> | undefined

function readDepth() {
  const state: unknown = history.state
  const depth = typeof state === 'object' && state && 'depth' in state && state.depth
  return typeof depth === 'number' ? depth : 0
}

function matchHistory() {
  // A journey through the history ends later, and an entry added meanwhile would lead it astray.
  if (!target || isTravelling) return
  const depth = target.getDepth() + interceptors.length
  while (shownDepth < depth) history.pushState({ depth: ++shownDepth }, '')
  if (shownDepth > depth) {
    isTravelling = true
    history.go(depth - shownDepth)
  }
}

/** Waits for the drawing, in which a sheet may close just as a screen opens. */
function matchHistorySoon() {
  clearTimeout(timer)
  timer = setTimeout(matchHistory)
}

function handlePopState() {
  const presses = isTravelling ? 0 : shownDepth - readDepth()
  isTravelling = false
  shownDepth = readDepth()

  const waiting = [...interceptors]
  for (let press = 0; press < presses; press++) {
    const interceptor = waiting.pop()
    if (interceptor) interceptor.onBack()
    else target?.goBack()
  }
  // Undoes "forward", which a phone does not have, and a "back" that the screen refused.
  matchHistorySoon()
}

export const browserHistory: BrowserHistory = {
  follow(newTarget) {
    target = newTarget
    // After a reload the entries of the last run are still there.
    shownDepth = readDepth()
    matchHistory()
    addEventListener('popstate', handlePopState)
    const unsubscribe = newTarget.subscribe(matchHistorySoon)
    return () => {
      target = undefined
      removeEventListener('popstate', handlePopState)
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
