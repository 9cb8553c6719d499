import type { Bridge } from '../bridge'
import { noop, stub } from '../stub'

interface Animation {
  toValue?: number
  iterations?: number
}

/** `Animated` jumps to its end. Reanimated and gesture-handler load, but no worklet runs. */
export function fakeAnimation(bridge: Bridge) {
  const animated = {
    startAnimatingNode(_id: number, _node: number, to: Animation, end: (result: object) => void) {
      if (to.iterations !== -1) bridge.later(() => end({ finished: true, value: to.toValue }))
    },
  }
  bridge.addTurboModule('NativeAnimatedModule', animated)
  bridge.addTurboModule('NativeAnimatedTurboModule', animated)

  const installing = (name: string, proxy: object) => ({
    installTurboModule() {
      bridge.globals[name] = proxy
      return true
    },
  })
  // A shared value is never marked as changed on the UI thread, so it keeps its initial value.
  const worklets = stub({}, (name) =>
    name.startsWith('synchronizable') ? noop : () => bridge.toApp({}),
  )
  const reanimated = stub({
    getStaticFeatureFlag: (name: string) => name === 'USE_SYNCHRONIZABLE_FOR_MUTABLES',
  })
  bridge.addTurboModule('WorkletsModule', installing('__workletsModuleProxy', worklets))
  bridge.addTurboModule('ReanimatedModule', installing('__reanimatedModuleProxy', reanimated))
  bridge.addTurboModule('RNGestureHandlerModule', { install: () => true })
}
