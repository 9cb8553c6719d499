import { requireOptionalNativeModule } from 'expo'

interface Headphones {
  addListener(event: 'onUnplugged', listener: () => void): { remove(): void }
}

/** The app's own module, on Android. iOS stops all players itself. For the rest, see `playlistExtras.ts`. */
const headphones = requireOptionalNativeModule<Headphones>('Headphones')

/** Calls back whenever headphones disconnect, until the returned function is called. */
export function onHeadphonesUnplugged(listener: () => void) {
  const subscription = headphones?.addListener('onUnplugged', listener)
  return () => subscription?.remove()
}
