import { DomUtils, ElementType, parseDocument } from 'htmlparser2'

type Node = ReturnType<typeof parseDocument>['children'][number]
type Element = ReturnType<typeof DomUtils.findAll>[number]

export interface Piece {
  text: string
  isBold?: boolean
  isItalic?: boolean
  /** The text of the footnote that opens when this piece is pressed. */
  footnote?: string
}

/** A verse's number, a verse or a part of it, or text between verses. */
export interface Run {
  kind: 'number' | 'verse' | 'other'
  /** 0 between the verses. */
  verse: number
  /** A verse may be split into several runs. True for the one with its first words. */
  isFirst: boolean
  pieces: Piece[]
}

export type Paragraph = Run[]

type Context = Omit<Piece, 'text'> & Pick<Run, 'kind' | 'verse'>

const BLOCK = /^(div|p|h[1-6]|section|blockquote|li|tr)$/
const BOLD = /^(b|strong|h[1-6])$/
const ITALIC = /^(i|em)$/
/**
 * Elements whose content is not readable text. Of all other unknown elements, only the text is
 * kept.
 */
const NOT_TEXT = /^(script|style|head|title|template|noscript|iframe|object|svg|textarea|select)$/
const BLANKS = /[ \t\r\n]+/g

const classOf = (element: Element) => element.attribs.class ?? ''

function isHidden(element: Element) {
  const classes = classOf(element)
  return (
    NOT_TEXT.test(element.name) ||
    (element.name === 'div' && /^(header|footer)$/.test(classes)) ||
    /(^|\s)(footnotes|backref)(\s|$)/.test(classes)
  )
}

function findFootnotes(nodes: Node[]) {
  const footnotes = new Map<string, string>()
  for (const span of DomUtils.findAll((element) => classOf(element) === 'text', nodes)) {
    const { parent } = span
    if (!parent || !('attribs' in parent) || classOf(parent) !== 'footnote') continue
    footnotes.set(`#${parent.attribs.id}`, DomUtils.innerText(span).replace(BLANKS, ' ').trim())
  }
  return footnotes
}

function findVerse(element: Element): Partial<Context> {
  const verse = Number(/(?:^|\s)v [^_]*_(\d+)/.exec(classOf(element))?.[1])
  if (verse) return { kind: 'verse', verse }
  const number = Number(/v-num v-(\d+)/.exec(classOf(element))?.[1])
  return number ? { kind: 'number', verse: number } : {}
}

/**
 * Parses a chapter's markup into paragraphs of plain objects. Only text, emphasis, verses and
 * footnotes get through: no attribute, style or URL of the markup reaches the screen.
 */
export function parseChapterMarkup(html: string, { oneVersePerLine = false } = {}): Paragraph[] {
  const { children } = parseDocument(html)
  const footnotes = findFootnotes(children)
  const paragraphs: Paragraph[] = []
  const begunVerses = new Set<number>()
  let runs: Run[] = []

  function endParagraph() {
    if (runs.length > 0) paragraphs.push(runs)
    runs = []
  }

  function addText(data: string, { kind, verse, ...emphasis }: Context) {
    const isNextVerse = verse > 0 && runs.some((run) => run.verse > 0 && run.verse !== verse)
    if (oneVersePerLine && isNextVerse) endParagraph()

    const last = runs.at(-1)
    const textBefore = last?.kind === 'number' ? ' ' : (last?.pieces.at(-1)?.text ?? ' ')
    const text = /\s$/.test(textBefore) ? data.replace(/^ /, '') : data
    if (!text) return
    if (last?.kind === kind && last.verse === verse)
      return void last.pieces.push({ text, ...emphasis })

    // Much of the markup relies on a style sheet to separate a verse from the next number.
    if (kind === 'number' && !/\s$/.test(textBefore)) addText(' ', { kind: 'other', verse: 0 })
    const isFirst = kind === 'verse' && !begunVerses.has(verse)
    if (isFirst) begunVerses.add(verse)
    runs.push({ kind, verse, isFirst, pieces: [{ text, ...emphasis }] })
  }

  function visit(node: Node, context: Context) {
    if (node.type === ElementType.Text) return addText(node.data.replace(BLANKS, ' '), context)
    if (!('attribs' in node) || isHidden(node)) return
    if (node.name === 'br') return addText('\n', context)

    const footnote = node.name === 'a' && footnotes.get(node.attribs.href ?? '')
    const inner = {
      ...context,
      ...findVerse(node),
      ...(BOLD.test(node.name) && { isBold: true }),
      ...(ITALIC.test(node.name) && { isItalic: true }),
      ...(footnote && { footnote }),
    }
    if (BLOCK.test(node.name)) endParagraph()
    node.children.forEach((child) => visit(child, inner))
    if (BLOCK.test(node.name)) endParagraph()
  }

  children.forEach((node) => visit(node, { kind: 'other', verse: 0 }))
  endParagraph()
  return paragraphs
}
