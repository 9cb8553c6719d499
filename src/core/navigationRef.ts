import { CommonActions, createNavigationContainerRef, StackActions } from '@react-navigation/core'

import { Routes, type RouteName, type RouteParams, type TabName } from './routes'

/** A route and its parameters, which may be left out where the route needs none. */
export type Destination = {
  [Name in RouteName]: undefined extends RouteParams[Name]
    ? [name: Name, params?: RouteParams[Name]]
    : [name: Name, params: RouteParams[Name]]
}[RouteName]

export const navigationRef = createNavigationContainerRef<RouteParams>()

let isAppShown = false
let waitingTasks: (() => void)[] = []

function dispatch(name: RouteName, params?: object, options?: { pop: boolean }) {
  if (navigationRef.isReady()) navigationRef.dispatch(CommonActions.navigate(name, params, options))
}

/** Unmounts the other branch, with everything that is open in it. */
function showBranch(name: 'SWITCH_APP' | 'SWITCH_AUTH') {
  const isShown = navigationRef.getRootState()?.routes.some((route) => route.name === name)
  if (!isShown) navigationRef.resetRoot({ routes: [{ name }] })
}

/** Opens a route from outside a screen, in the nearest navigator of the shown one that has it. */
export function navigate(...[name, params]: Destination) {
  dispatch(name, params)
}

/** Like `navigate`, but also opens a route that is shown already, with other parameters. */
export function push(...[name, params]: Destination) {
  if (navigationRef.isReady()) navigationRef.dispatch(StackActions.push(name, params))
}

/**
 * Like `navigate`, but returns to a route that is already in the stack instead of pushing it again.
 */
export function navigateOrReturn(...[name, params]: Destination) {
  dispatch(name, params, { pop: true })
}

/** Like `navigate`, but the route takes the place of what that navigator shows. */
export function replace(...[name, params]: Destination) {
  if (navigationRef.isReady()) navigationRef.dispatch(StackActions.replace(name, params))
}

/**
 * Shows a tab, closing whatever is open over the tabs. With a destination, that route of the tab's
 * own stack opens above the tab's first screen, or is returned to when it is open already.
 */
export function openTab(tab: TabName, ...[screen, params]: Destination | []) {
  // A tab that was never shown would otherwise begin with the destination and have no way back.
  const inTab = screen && { screen, params, pop: true, initial: false }
  dispatch(Routes.TABBED_APP, { screen: tab, params: inTab }, { pop: true })
}

/**
 * Runs the task as soon as the tabs are mounted: immediately, or once the landing screen is left.
 */
export function whenAppShows(task: () => void) {
  if (isAppShown) task()
  else waitingTasks.push(task)
}

/** Whether another screen opens as soon as the tabs are mounted. */
export const isScreenWaiting = () => waitingTasks.length > 0

/**
 * Replaces the sign-in branch by the tabs. `resume` may then reopen what the user saw last; it is
 * left out when a link or a notification has already chosen where to go.
 */
export function enterApp(resume?: () => void) {
  if (isAppShown) return
  if (resume && waitingTasks.length === 0) waitingTasks.push(resume)
  // The first effects of the landing screen run before the navigators around it are ready.
  if (navigationRef.isReady()) showBranch(Routes.SWITCH_APP)
  else navigationRef.addListener('ready', () => showBranch(Routes.SWITCH_APP))
}

/** Replaces the tabs, and everything that is open in and over them, by the landing screen. */
export function leaveApp() {
  // Set before the screens unmount, so that tasks they still add wait for the next sign-in.
  isAppShown = false
  if (navigationRef.isReady()) showBranch(Routes.SWITCH_AUTH)
}

/** Called by the main stack when it mounts and unmounts. */
export function setAppShown(isShown: boolean) {
  isAppShown = isShown
  if (!isShown) return
  const tasks = waitingTasks
  waitingTasks = []
  tasks.forEach((task) => task())
}
