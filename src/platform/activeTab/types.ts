export interface TabHandlers {
  onActivate(): Promise<void>
  /** The next tab waits for this, unless `isReplaced`: then it is active already. */
  onDeactivate(isReplaced: boolean): Promise<void>
}

/**
 * Makes one browser tab of the app at a time the active one, at first this one. Returns a function that
 * makes this tab the active one again, though nobody has used it.
 */
export type ShareActiveTab = (handlers: TabHandlers) => () => void
