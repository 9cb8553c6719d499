import { parseChapterMarkup } from './parseChapterMarkup'

const verse = (number: number, content: string) =>
  `<span class="v-num v-${number}">${number}&#160;</span><span class="v JHN3_${number}">${content}</span>`

/** A number as "#16", a verse as "<16 text>", its continuation as "<… text>". */
const outline = (...args: Parameters<typeof parseChapterMarkup>) =>
  parseChapterMarkup(...args).map((runs) =>
    runs
      .map(({ kind, verse, isFirst, pieces }) => {
        const text = pieces.map((piece) => piece.text).join('')
        return { number: `#${verse}`, verse: `<${isFirst ? verse : '…'} ${text}>`, other: text }[
          kind
        ]
      })
      .join('')
      .trim(),
  )

const chapter = `<div class="header">John 3</div>
  <div class="chapter"><h3>God&apos;s love</h3>
    <div class="p">${verse(16, 'For <i>God</i>\n   so loved')}${verse(17, 'For God')}</div>
    <div class="p"><span class="v JHN3_17">sent</span></div>
  </div><div class="footer">sample</div>`

test('paragraphs, numbers and verses are found, also a verse that runs over two paragraphs', () => {
  expect(outline(chapter)).toEqual([
    "God's love",
    '#16<16 For God so loved> #17<17 For God>',
    '<… sent>',
  ])
})

test('with one verse per line each verse is a paragraph', () => {
  expect(outline(chapter, { oneVersePerLine: true }).slice(1)).toEqual([
    '#16<16 For God so loved>',
    '#17<17 For God>',
    '<… sent>',
  ])
})

test('a line break is kept, also after a space', () => {
  expect(outline(verse(1, 'Praise <br> him'))).toEqual(['#1<1 Praise \nhim>'])
})

test.each(['<span class="ft">Or:</span> <i>thus</i>', 'Or: thus'])(
  'a marker carries the footnote %s, whose list is not shown',
  (note) => {
    const paragraphs = parseChapterMarkup(`<a href="#f1">a</a><div class="footnotes">
      <span class="footnote" id="f1"><a class="backref">^</a><span class="text">${note}</span></span></div>`)
    expect(paragraphs).toMatchObject([[{ pieces: [{ text: 'a', footnote: 'Or: thus' }] }]])
  },
)

test('only the text of unknown markup is kept', () => {
  const [paragraph] = parseChapterMarkup(`<script>steal()</script><style>*{color:red}</style>
    <img src="x" onerror="steal()"><iframe>no frames</iframe><!-- remark -->
    <font style="color:red">In the <a href="javascript:steal()">beginning</a></font>`)
  expect(paragraph?.flatMap(({ pieces }) => pieces)).toEqual([
    { text: 'In the ' },
    { text: 'beginning' },
  ])
})
