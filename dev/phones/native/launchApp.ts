import vm from 'node:vm'
import { type AppProcess, createBridge, type Hardware } from './bridge'
import { installFakes } from './installFakes'
import { installRuntime } from './runtime'
import { installViewTree } from './viewTree'

const BEFORE_BUNDLE = 'globalThis.global = globalThis.window = globalThis.self = globalThis'
const AFTER_BUNDLE = `RN$AppRegistry.runApplication('main', { rootTag: 1, initialProps: {}, fabric: true })`

/** Runs a phone's bundle in a JavaScript context of its own, with fakes for the native side. */
export function launchApp(bundle: vm.Script, hardware: Hardware, process: AppProcess) {
  const bridge = createBridge(hardware, process)
  const runtime = installRuntime(bridge)
  const views = installViewTree(bridge)
  const fakes = installFakes(bridge)

  const { context } = bridge
  bridge.call(() => {
    vm.runInContext(BEFORE_BUNDLE, context)
    bundle.runInContext(context)
    vm.runInContext(AFTER_BUNDLE, context)
  })
  return { bridge, runtime, views, fakes, quit: bridge.quit }
}
