import { isModal, type View } from '../native/viewTree'

type Pattern = string | RegExp

/** A test ID, or what a view must match. A string matches the whole value. */
export type Target =
  | Pattern
  | {
      id?: Pattern
      label?: Pattern
      text?: Pattern
      /** The native component, such as "RNCWebView". */
      type?: Pattern
      within?: Target
      /** Which of several matches; negative counts from the end. The first by default. */
      index?: number
    }

function textOf({ type, props, children }: View): string {
  return type === 'RCTRawText' ? String(props.text) : children.map(textOf).join('')
}

/** Navigators keep covered screens mounted, hidden from both touches and screen readers. */
function isHidden({ props }: View) {
  const isCovered =
    (props.accessibilityElementsHidden === true ||
      props.importantForAccessibility === 'no-hide-descendants') &&
    /none/.test(String(props.pointerEvents))
  return (
    isCovered || props.display === 'none' || props.activityState === 0 || props.visible === false
  )
}

export const shownViews = (roots: View[]): View[] =>
  roots.flatMap((view) => (isHidden(view) ? [] : [view, ...shownViews(view.children)]))

/** An open modal takes all touches. */
export function touchableRoots(roots: View[]) {
  const modal = shownViews(roots).findLast(isModal)
  return modal ? [modal] : roots
}

export const shownTexts = (roots: View[]) =>
  shownViews(roots)
    .filter(({ type }) => type === 'RCTText')
    .map(textOf)

function matches(value: unknown, pattern?: Pattern) {
  if (pattern === undefined) return true
  if (typeof value !== 'string') return false
  return typeof pattern === 'string' ? value === pattern : pattern.test(value)
}

export function findViews(roots: View[], target: Target): View[] {
  const isId = typeof target === 'string' || target instanceof RegExp
  const { id, label, text, type, within, index }: Exclude<Target, Pattern> = isId
    ? { id: target }
    : target
  const found = shownViews(within ? findViews(roots, within) : roots).filter(
    (view) =>
      matches(view.props.testID, id) &&
      matches(view.props.accessibilityLabel, label) &&
      matches(view.type, type) &&
      (text === undefined ||
        (/^RCT(Virtual)?Text$/.test(view.type) && matches(textOf(view), text))),
  )
  return index === undefined ? found : found.slice(index).slice(0, 1)
}
