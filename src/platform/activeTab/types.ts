/**
 * Why a tab is no longer active: another one is used instead, another one only has something to save and
 * gives the role back at once, or this one was frozen and another one is active already.
 */
type Reason = 'left' | 'lent' | 'replaced'

interface TabHandlers {
  /** `isAsked` tells whether another tab waits for the role, so that nothing long should begin. */
  onActivate(isAsked: () => boolean): Promise<void>
  /** The next tab waits for this, unless this one was replaced. */
  onDeactivate(reason: Reason): Promise<void>
}

/**
 * Makes one browser tab of the app at a time the active one: this one at first, then the one that is used.
 * Returns a function that makes this tab active without being used, until the one in use takes the role back.
 */
export type ShareActiveTab = (handlers: TabHandlers) => () => void
