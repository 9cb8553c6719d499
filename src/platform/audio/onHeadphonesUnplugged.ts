import { requireOptionalNativeModule } from 'expo'

interface Headphones {
  addListener(event: 'onUnplugged', listener: () => void): { remove(): void }
}

/** The app's own module, on Android. On iOS the system stops all players itself. */
const headphones = requireOptionalNativeModule<Headphones>('Headphones')

/** Calls back whenever headphones disconnect, until the returned function is called. */
export function onHeadphonesUnplugged(listener: () => void) {
  const subscription = headphones?.addListener('onUnplugged', listener)
  return () => subscription?.remove()
}
