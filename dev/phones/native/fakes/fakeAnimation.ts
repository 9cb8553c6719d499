import type { Bridge } from '../bridge'
import { interpolate, type Interpolation } from '../interpolate'
import type { Props, ViewTree } from '../viewTree'

interface Config extends Interpolation {
  type: string
  value?: number
  offset?: number
  /** Tags of other nodes. */
  input?: number[]
  props?: Record<string, number>
  style?: Record<string, number>
  transforms?: { property: string; type: string; value?: number; nodeTag?: number }[]
}

interface Node {
  tag: number
  config: Config
  value: number
  offset: number
  parent?: Node
  /** On a "props" node: the view whose props it sets. */
  viewTag?: number
  /** On a "props" node: the props that it has set last, as JSON. */
  sent?: string
  isObserved?: boolean
}

interface Result {
  finished: boolean
  value: number
  offset: number
}

interface Animation {
  node: Node
  toValue: number
  end: (result: Result) => void
}

/** Made by `Animated.event`: a node whose value follows a native event without JavaScript. */
interface EventDriver {
  viewTag: number
  eventName: string
  key: string
  /** Not its tag, because the driver keeps a node that has been dropped. */
  node: Node
}

/** Android's operations by their number, each with its count of arguments. */
const OPERATIONS = [
  ['createAnimatedNode', 2],
  ['updateAnimatedNodeConfig', 2],
  ['getValue', 1],
  ['startListeningToAnimatedNodeValue', 1],
  ['stopListeningToAnimatedNodeValue', 1],
  ['connectAnimatedNodes', 2],
  ['disconnectAnimatedNodes', 2],
  ['startAnimatingNode', 3],
  ['stopAnimation', 1],
  ['setAnimatedNodeValue', 2],
  ['setAnimatedNodeOffset', 2],
  ['flattenAnimatedNodeOffset', 1],
  ['extractAnimatedNodeOffset', 1],
  ['connectAnimatedNodeToView', 2],
  ['disconnectAnimatedNodeFromView', 2],
  ['restoreDefaultValues', 1],
  ['dropAnimatedNode', 1],
  ['addAnimatedEventToView', 3],
  ['removeAnimatedEventFromView', 3],
  ['addListener', 1],
  ['removeListener', 1],
] as const

const ARITHMETIC: Record<string, (a: number, b: number) => number> = {
  addition: (a, b) => a + b,
  subtraction: (a, b) => a - b,
  multiplication: (a, b) => a * b,
  division: (a, b) => a / b,
}

/**
 * The native half of `Animated`: a graph of nodes that sets the props of views without React. An animation
 * jumps to its end.
 */
export function fakeAnimation(bridge: Bridge, views: ViewTree) {
  const isIos = bridge.os === 'ios'
  const nodes = new Map<number, Node>()
  const animations = new Map<number, Animation>()
  const drivers: EventDriver[] = []

  function getNode(tag: number) {
    const node = nodes.get(tag)
    if (!node) throw new Error(`Animated node ${tag} does not exist`)
    return node
  }

  function valueOf(node: Node): number {
    const { type, input = [] } = node.config
    const calculate = ARITHMETIC[type]
    if (calculate) return input.map((tag) => valueOf(getNode(tag))).reduce(calculate)
    if (type === 'interpolation') {
      return node.parent ? interpolate(valueOf(node.parent), node.config, isIos) : node.value
    }
    if (type !== 'value') bridge.fault(`No fake for animated nodes of the type "${type}"`)
    return node.value + node.offset
  }

  /** What a "props" or "style" node sets. A node that is already dropped sets nothing. */
  function collect(tags: Record<string, number> = {}): Props {
    const parts = Object.entries(tags).map(([name, tag]): Props => {
      const node = nodes.get(tag)
      if (!node) return {}
      const { type, style, transforms = [] } = node.config
      if (type === 'style') return collect(style)
      if (type !== 'transform') return { [name]: valueOf(node) }
      return {
        transform: transforms.map(({ property, value, nodeTag }) => ({
          [property]: nodeTag === undefined ? value : valueOf(getNode(nodeTag)),
        })),
      }
    })
    return Object.assign({}, ...parts) as Props
  }

  function updateViews() {
    for (const node of nodes.values()) {
      if (node.viewTag === undefined) continue
      const props = collect(node.config.props)
      const text = JSON.stringify(props, (_, value: unknown) =>
        typeof value === 'number' && !Number.isFinite(value) ? 'not a number' : value,
      )
      if (text === node.sent) continue
      node.sent = text
      if (text.includes('not a number')) bridge.fault(`A view is animated to ${text}`)
      views.update(node.viewTag, props)
    }
  }

  function setValue(node: Node, value: number) {
    node.value = value
    if (!node.isObserved) return
    const { tag, offset } = node
    bridge.later(() =>
      bridge.emit('onAnimatedValueUpdate', isIos ? { tag, value } : { tag, value, offset }),
    )
  }

  function end(id: number, finished: boolean) {
    const animation = animations.get(id)
    if (!animation) return
    animations.delete(id)
    const { value, offset } = animation.node
    bridge.later(() => animation.end({ finished, value, offset }))
  }

  function stopAnimationsOf(node: Node) {
    for (const [id, animation] of animations) if (animation.node === node) end(id, false)
  }

  const operations = {
    createAnimatedNode(tag: number, config: Config) {
      nodes.set(tag, { tag, config, value: config.value ?? 0, offset: config.offset ?? 0 })
    },
    dropAnimatedNode: (tag: number) => void nodes.delete(tag),
    connectAnimatedNodes(parentTag: number, childTag: number) {
      getNode(childTag).parent = getNode(parentTag)
    },
    disconnectAnimatedNodes(parentTag: number, childTag: number) {
      const child = getNode(childTag)
      if (child.parent === getNode(parentTag)) child.parent = undefined
    },
    connectAnimatedNodeToView(tag: number, viewTag: number) {
      getNode(tag).viewTag = viewTag
    },
    disconnectAnimatedNodeFromView(tag: number) {
      getNode(tag).viewTag = undefined
    },
    getValue(tag: number, done?: (value: number) => void) {
      const value = valueOf(getNode(tag))
      bridge.later(() =>
        done ? done(value) : bridge.emit('onNativeAnimatedModuleGetValue', { tag, value }),
      )
    },
    setAnimatedNodeValue(tag: number, value: number) {
      const node = getNode(tag)
      stopAnimationsOf(node)
      setValue(node, value)
    },
    setAnimatedNodeOffset(tag: number, offset: number) {
      getNode(tag).offset = offset
    },
    startListeningToAnimatedNodeValue(tag: number) {
      getNode(tag).isObserved = true
    },
    stopListeningToAnimatedNodeValue(tag: number) {
      getNode(tag).isObserved = false
    },
    addAnimatedEventToView(
      viewTag: number,
      eventName: string,
      mapping: { nativeEventPath: string[]; animatedValueTag: number },
    ) {
      const [key = ''] = mapping.nativeEventPath
      drivers.push({ viewTag, eventName, key, node: getNode(mapping.animatedValueTag) })
    },
    removeAnimatedEventFromView(viewTag: number, eventName: string, tag: number) {
      const index = drivers.findIndex(
        (driver) =>
          driver.viewTag === viewTag && driver.eventName === eventName && driver.node.tag === tag,
      )
      if (index >= 0) drivers.splice(index, 1)
    },
    startAnimatingNode(
      id: number,
      tag: number,
      { toValue = 0, iterations }: { toValue?: number; iterations: number },
      done = (result: Result) =>
        bridge.emit('onNativeAnimatedModuleAnimationFinished', [{ animationId: id, ...result }]),
    ) {
      const node = getNode(tag)
      animations.set(id, { node, toValue, end: done })
      if (iterations === -1) return
      bridge.later(() => {
        if (!animations.has(id)) return
        setValue(node, toValue)
        updateViews()
        end(id, true)
      })
    },
    stopAnimation: (id: number) => end(id, false),
  }

  function run(name: string, values: unknown[]) {
    const operation = Reflect.get(operations, name) as ((...values: unknown[]) => void) | undefined
    operation?.(...values)
  }

  const module = {
    ...Object.fromEntries(
      OPERATIONS.map(([name]) => [
        name,
        (...values: unknown[]) => {
          run(name, values)
          updateViews()
        },
      ]),
    ),
    /** Android gets all operations in one flat list. */
    queueAndExecuteBatchedOperations(list: unknown[]) {
      for (let at = 0; at < list.length;) {
        const [name, count] = OPERATIONS[Number(list[at]) - 1] ?? []
        if (!name) throw new Error(`Unknown operation ${String(list[at])} of Animated`)
        run(name, list.slice(at + 1, at + 1 + count))
        at += 1 + count
      }
      updateViews()
    },
  }
  bridge.addTurboModule('NativeAnimatedModule', module)
  bridge.addTurboModule('NativeAnimatedTurboModule', module)

  return {
    /** A native event, which moves what `Animated.event` has attached to the view. */
    handleEvent(viewTag: number, eventName: string, event: Record<string, number>) {
      for (const driver of drivers) {
        if (driver.viewTag !== viewTag || driver.eventName !== eventName) continue
        stopAnimationsOf(driver.node)
        setValue(driver.node, event[driver.key] ?? 0)
      }
      updateViews()
    },
  }
}
