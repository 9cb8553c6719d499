import type { Bridge } from '../bridge'

interface Animation {
  toValue?: number
  iterations?: number
}

/** `Animated` jumps to its end, and no gesture is recognised. */
export function fakeAnimation(bridge: Bridge) {
  const animated = {
    startAnimatingNode(_id: number, _node: number, to: Animation, end: (result: object) => void) {
      if (to.iterations !== -1) bridge.later(() => end({ finished: true, value: to.toValue }))
    },
  }
  bridge.addTurboModule('NativeAnimatedModule', animated)
  bridge.addTurboModule('NativeAnimatedTurboModule', animated)
  bridge.addTurboModule('RNGestureHandlerModule', { install: () => true })
}
