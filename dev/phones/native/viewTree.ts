import { trackLayout } from '../camera/trackLayout'
import type { Bridge } from './bridge'
import { stub } from './stub'

export type Props = Record<string, unknown>

/** A native view. Its style is flattened into its props, and an event handler shows as `true`. */
export interface View {
  tag: number
  type: string
  props: Props
  children: View[]
  /** React's own reference, to which events are sent. */
  handle: unknown
  /** The parent's `handle`. Events bubble along it. */
  parentHandle?: unknown
}

export const isModal = ({ type }: View) => type.endsWith('ModalHostView')

export const flatten = (views: View[]): View[] =>
  views.flatMap((view) => [view, ...flatten(view.children)])

const clone = (view: View, children = view.children, props?: Props): View => ({
  ...view,
  children: [...children],
  props: { ...view.props, ...props },
})

export type ViewTree = ReturnType<typeof installViewTree>

/** The tags of a view and its ancestors, the innermost first. */
export function findPath(views: View[], tag: number): number[] {
  for (const view of views) {
    const path = view.tag === tag ? [tag] : findPath(view.children, tag)
    if (path.length > 0) return view.tag === tag ? path : [...path, view.tag]
  }
  return []
}

/** Takes the place of Fabric's native half. */
export function installViewTree(bridge: Bridge) {
  let roots: View[] = []
  const mounted = new Set<number>()
  /** Android mounts nothing in the background: it keeps every commit, and mounts them all later. */
  let keptCommits: View[][] | undefined
  let focused: number | undefined
  let dispatch: ((handle: unknown, event: string, payload: object) => void) | undefined

  const send = (view: View, event: string, payload?: object) =>
    bridge.call(() => dispatch?.(view.handle, event, { target: view.tag, ...payload }))

  function setFocus(view: View) {
    focused = view.tag
    bridge.later(() => send(view, 'topFocus'))
  }

  const layout = trackLayout(bridge, () => roots, send)

  function commit(_rootTag: number, next: View[]) {
    if (keptCommits) keptCommits.push(next)
    else mount(next)
  }

  function setPaused(isPaused: boolean) {
    const due = keptCommits ?? []
    keptCommits = isPaused && bridge.os === 'android' ? due : undefined
    if (!keptCommits) due.forEach(mount)
  }

  function mount(next: View[]) {
    roots = next
    const views = flatten(roots)

    const modals = views.filter(isModal)
    // On iOS a closed modal stays in the tree, and in the way, until it has been dismissed.
    if (modals.length > 1) {
      bridge.fault('Two native modals are open at once; iOS would show only the first.')
    }
    for (const modal of modals.filter(({ props }) => props.visible === false)) {
      bridge.later(() => send(modal, 'topDismiss'))
    }
    if (views.some(({ props }) => props.testID === 'global-error')) {
      bridge.fault('The app shows its error screen.')
    }
    for (const view of views.filter(({ tag }) => !mounted.has(tag))) {
      mounted.add(view.tag)
      if (view.props.autoFocus) setFocus(view)
    }
    layout.report()
  }

  /** Sets props without React, as native animations do. They stay until React sets them too. */
  function update(tag: number, props: Props) {
    const view = flatten(roots).find((mountedView) => mountedView.tag === tag)
    if (!view) return
    Object.assign(view.props, props)
    roots = [...roots]
    layout.report()
  }

  function appendChild(parent: View, child: View) {
    if (child.type === 'RCTRawText' && !parent.type.includes('Text')) {
      bridge.fault(`Text outside <Text>: "${String(child.props.text)}"`)
    }
    parent.children.push(child)
    child.parentHandle = parent.handle
  }

  type Measured = (...box: number[]) => void
  const measuring = {
    measure(view: View, done: Measured) {
      const { x, y, width, height, pageX, pageY } = layout.frameOf(view)
      done(x, y, width, height, pageX, pageY)
    },
    measureInWindow(view: View, done: Measured) {
      const { width, height, pageX, pageY } = layout.frameOf(view)
      done(pageX, pageY, width, height)
    },
    measureLayout(view: View, ancestor: View, _fail: unknown, done: Measured) {
      const { width, height, rootX, rootY } = layout.frameOf(view)
      const origin = layout.frameOf(ancestor)
      done(rootX - origin.rootX, rootY - origin.rootY, width, height)
    },
    getBoundingClientRect(view: View) {
      const { width, height, pageX, pageY } = layout.frameOf(view)
      return [pageX, pageY, width, height]
    },
  }

  bridge.addTurboModule('NativeDOMCxx', {
    ...measuring,
    linkRootNode: () => ({}),
    getChildNodes: () => [],
    getParentNode: ({ parentHandle }: View) => parentHandle,
  })

  Object.assign(bridge.globals, {
    __nativeComponentRegistry__hasComponent: () => true,
    RN$LegacyInterop_UIManager_getConstants: () => ({}),
    RN$LegacyInterop_UIManager_getConstantsForViewManager: () => null,
    RN$LegacyInterop_UIManager_getDefaultEventTypes: () => ({}),
    nativeFabricUIManager: stub({
      ...measuring,
      unstable_DefaultEventPriority: 0,
      unstable_DiscreteEventPriority: 1,
      unstable_ContinuousEventPriority: 2,
      unstable_IdleEventPriority: 3,
      unstable_getCurrentEventPriority: () => 0,
      registerEventHandler: (handler: typeof dispatch) => (dispatch = handler),
      createNode: (
        tag: number,
        type: string,
        _root: number,
        props: Props,
        handle: unknown,
      ): View => ({ tag, type, props: { ...props }, children: [], handle }),
      cloneNode: (view: View) => clone(view),
      cloneNodeWithNewProps: (view: View, props: Props) => clone(view, view.children, props),
      cloneNodeWithNewChildren: (view: View) => clone(view, []),
      cloneNodeWithNewChildrenAndProps: (view: View, props: Props) => clone(view, [], props),
      createChildSet: () => [],
      appendChildToSet: (set: View[], view: View) => set.push(view),
      appendChild,
      completeRoot: commit,
      dispatchCommand(view: View, command: string, values: unknown[]) {
        if (command === 'focus') setFocus(view)
        if (command.startsWith('scrollTo')) layout.scroll(view, command, values)
      },
    }),
  })

  return {
    roots: () => roots,
    update,
    send,
    layout,
    hasFocus: ({ tag }: View) => tag === focused,
    setPaused,
    countKeptCommits: () => keptCommits?.length ?? 0,
  }
}
