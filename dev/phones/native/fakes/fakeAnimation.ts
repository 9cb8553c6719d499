import type { Bridge } from '../bridge'

interface Animation {
  toValue?: number
  iterations: number
}

const isAnimation = (argument: unknown): argument is Animation =>
  typeof argument === 'object' && argument !== null && 'iterations' in argument

/** `Animated` jumps to its end, and no gesture is recognised. */
export function fakeAnimation(bridge: Bridge) {
  function run({ toValue, iterations }: Animation, end: (result: object) => void) {
    if (iterations !== -1) bridge.later(() => end({ finished: true, value: toValue }))
  }

  const animated = {
    startAnimatingNode: (
      _id: number,
      _node: number,
      animation: Animation,
      end: (result: object) => void,
    ) => run(animation, end),
    /** Android gets all operations in one list, in which an animation follows its ID and its node. */
    queueAndExecuteBatchedOperations(list: unknown[]) {
      for (const [index, argument] of list.entries()) {
        if (!isAnimation(argument)) continue
        const animationId = list[index - 2]
        run(argument, (result) =>
          bridge.emit('onNativeAnimatedModuleAnimationFinished', [{ animationId, ...result }]),
        )
      }
    },
  }
  bridge.addTurboModule('NativeAnimatedModule', animated)
  bridge.addTurboModule('NativeAnimatedTurboModule', animated)
  bridge.addTurboModule('RNGestureHandlerModule', { install: () => true })
}
