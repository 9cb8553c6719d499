import { navigationRef } from '@/core/navigationRef'

/** The screen on which the share button was pressed, until the link is made. */
let waitingScreen: string | undefined
const listeners = new Set<() => void>()

export const getScreen = () => navigationRef.getCurrentRoute()?.key ?? ''

/** Whether a link is being made for the screen that the user sees. */
export const isMakingLink = () => waitingScreen === getScreen()

function setWaitingScreen(screen: string | undefined) {
  waitingScreen = screen
  listeners.forEach((listener) => listener())
}

/** Makes `isMakingLink` true on this screen until `link` settles, or another screen shares. */
export function showProgress<Result>(link: Promise<Result>) {
  const screen = getScreen()
  setWaitingScreen(screen)
  return link.finally(() => waitingScreen === screen && setWaitingScreen(undefined))
}

export function subscribeToProgress(listener: () => void) {
  listeners.add(listener)
  navigationRef.addListener('state', listener)
  return () => {
    listeners.delete(listener)
    navigationRef.removeListener('state', listener)
  }
}
