import vm from 'node:vm'
import { type AppProcess, createBridge, type Hardware } from './bridge'
import { installFakes } from './installFakes'
import { installRuntime } from './runtime'
import { installViewTree } from './viewTree'

const BEFORE_BUNDLE = 'globalThis.global = globalThis.window = globalThis.self = globalThis'

/** Runs a phone's bundle in a JavaScript context of its own, with fakes for the native side. */
export function launchApp(bundle: vm.Script, hardware: Hardware, process: AppProcess) {
  const bridge = createBridge(hardware, process)
  const runtime = installRuntime(bridge)
  const views = installViewTree(bridge)
  const fakes = installFakes(bridge, views)

  const { context } = bridge
  let rootTag = 1
  const render = () =>
    void vm.runInContext(
      `RN$AppRegistry.runApplication('main', { rootTag: ${rootTag}, initialProps: {}, fabric: true })`,
      context,
    )
  bridge.call(() => {
    vm.runInContext(BEFORE_BUNDLE, context)
    bundle.runInContext(context)
    render()
  })

  function replaceWindow() {
    bridge.call(() => (bridge.globals.RN$stopSurface as (tag: number) => void)(rootTag))
    fakes.device.resetNavigationBar()
    rootTag += 10
    bridge.call(render)
  }

  return { bridge, runtime, views, fakes, replaceWindow, quit: bridge.quit }
}
