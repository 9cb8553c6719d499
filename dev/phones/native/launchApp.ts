import vm from 'node:vm'
import { createBridge, type Hardware } from './bridge'
import { installFakes } from './installFakes'
import { installRuntime } from './runtime'
import { installViewTree } from './viewTree'

const BEFORE_BUNDLE = 'globalThis.global = globalThis.window = globalThis.self = globalThis'
const AFTER_BUNDLE = `RN$AppRegistry.runApplication('main', { rootTag: 1, initialProps: {}, fabric: true })`

/** Runs a phone's bundle in a JavaScript context of its own, with fakes for the native side. */
export function launchApp(bundle: vm.Script, hardware: Hardware, initialUrl?: string) {
  const bridge = createBridge(hardware)
  const runtime = installRuntime(bridge)
  const views = installViewTree(bridge)
  const fakes = installFakes(bridge, initialUrl)

  const { context } = bridge
  bridge.call(() => {
    vm.runInContext(BEFORE_BUNDLE, context)
    bundle.runInContext(context)
    vm.runInContext(AFTER_BUNDLE, context)
  })
  return { bridge, runtime, views, fakes, quit: bridge.quit }
}
