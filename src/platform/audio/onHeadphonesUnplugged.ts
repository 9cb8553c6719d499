import { requireOptionalNativeModule } from 'expo'

interface Headphones {
  addListener(event: 'onUnplugged', listener: () => void): { remove(): void }
}

/**
 * The app's own module, only on Android. iOS pauses by itself what plays. For a chapter that is still loading there,
 * see `onUnplugged` in `playlistExtras.ts`.
 */
const headphones = requireOptionalNativeModule<Headphones>('Headphones')

/** Calls back whenever headphones disconnect, until the returned function is called. */
export function onHeadphonesUnplugged(listener: () => void) {
  const subscription = headphones?.addListener('onUnplugged', listener)
  return () => subscription?.remove()
}
