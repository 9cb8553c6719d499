import type { Props, View } from '../native/viewTree'
import { capitalize, textOrEmpty } from './values'

/** A piece of a text or field, with the style that it has after inheritance. */
export interface Span {
  text: string
  style: Props
}

/** Stands for a view inside a text, as it does natively. */
export const INLINE_VIEW = '\ufffc'
export const isInline = ({ type }: View) => !type.includes('Text')

const INHERITED = [
  'color',
  'fontFamily',
  'fontSize',
  'fontStyle',
  'fontVariant',
  'fontWeight',
  'letterSpacing',
  'lineHeight',
  'textDecorationColor',
  'textDecorationLine',
  'textTransform',
]
const PLACEHOLDER_COLOR = 0xffaaaaaa

function inherit(parent: Props, props: Props) {
  const own = INHERITED.filter((name) => props[name] != null)
  return { ...parent, ...Object.fromEntries(own.map((name) => [name, props[name]])) }
}

export const ownStyle = (view: View) => inherit({}, view.props)

function transform(text: string, how: unknown) {
  if (how === 'uppercase') return text.toUpperCase()
  if (how === 'lowercase') return text.toLowerCase()
  if (how === 'capitalize') return text.split(' ').map(capitalize).join(' ')
  return text
}

/** An empty field shows its placeholder. */
function spanOfInput({ props }: View, style: Props): Span {
  const typed = textOrEmpty(props.text ?? props.value ?? props.defaultValue)
  if (typed) return { text: props.secureTextEntry ? '•'.repeat(typed.length) : typed, style }
  const color = props.placeholderTextColor ?? PLACEHOLDER_COLOR
  return { text: textOrEmpty(props.placeholder), style: { ...style, color } }
}

export function spansOf(view: View, parentStyle: Props = {}): Span[] {
  const { type, props, children } = view
  if (isInline(view)) return [{ text: INLINE_VIEW, style: props }]
  const style: Props = inherit(parentStyle, props)
  if (type.includes('TextInput')) return [spanOfInput(view, style)]
  if (type === 'RCTRawText') {
    return [{ text: transform(textOrEmpty(props.text), style.textTransform), style }]
  }
  // The background of the outermost text is that of its box.
  if (type === 'RCTVirtualText') {
    style.backgroundColor = props.backgroundColor ?? parentStyle.backgroundColor
  }
  return children.flatMap((child) => spansOf(child, style))
}

export const lengthOfSpans = (spans: Span[]) =>
  spans.reduce((length, { text }) => length + text.length, 0)

/** Where a nested text begins, counted in letters, or `undefined` if the text does not hold it. */
export function startOfSpan(text: View, tag: number): number | undefined {
  if (text.tag === tag) return 0
  let before = 0
  for (const child of text.children) {
    const start = startOfSpan(child, tag)
    if (start !== undefined) return before + start
    before += lengthOfSpans(spansOf(child))
  }
}
