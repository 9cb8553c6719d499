import type { ScreenNavigation } from './screenProps'

/** Runs the task once the screen is in front: immediately, unless a link has opened another one meanwhile. */
export function whenFocused(navigation: ScreenNavigation, task: () => void) {
  if (navigation.isFocused()) return task()
  const unsubscribe = navigation.addListener('focus', () => {
    unsubscribe()
    task()
  })
}
