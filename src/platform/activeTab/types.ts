interface TabHandlers {
  onActivate(): Promise<void>
  /** The next tab waits for this, unless `isReplaced`: then it is active already. */
  onDeactivate(isReplaced: boolean): Promise<void>
}

/**
 * Makes one browser tab of the app at a time the active one: this one at first, then the one that is used.
 * Returns a function that makes this tab active again without being used.
 */
export type ShareActiveTab = (handlers: TabHandlers) => () => void
