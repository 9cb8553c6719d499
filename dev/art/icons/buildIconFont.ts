import { readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'

import { parse } from 'opentype.js'
import svg2ttf from 'svg2ttf'
import svgpath from 'svgpath'

import { borrowedIcons } from './borrowedIcons'

const FAMILY = 'tavora-icons'
const EM = 1024
/** The part of a glyph above the baseline, chosen so that an icon sits well in running text. */
const ASCENT = 864

/** The glyphs in `drawings/`, in the order of their code points, which must not change. */
const OWN_ICONS = [
  'view-notes',
  'marker',
  'view-paragraph',
  'view-playlist',
  'playing-audio',
  'not-available',
]
const FIRST_OWN_CODE = 0xe900
const FIRST_BORROWED_CODE = 0xea00

const root = join(__dirname, '../../..')
const sets = join(root, 'node_modules/@expo/vector-icons/build/vendor/react-native-vector-icons')
const target = join(root, 'src/resources/fonts')

/** An outline in a box `width` wide and one em high, measured from its top left corner. */
interface Drawing {
  name: string
  width: number
  outline: string
}

/** A drawing is one filled path, one em high; holes wind against their outline. */
function readDrawing(name: string): Drawing {
  const svg = readFileSync(join(__dirname, 'drawings', `${name}.svg`), 'utf8')
  const width = /viewBox="0 0 (\d+) 1024"/.exec(svg)?.[1]
  const outline = /\sd="([^"]+)"/.exec(svg)?.[1]
  if (!width || !outline) throw new Error(`${name}.svg needs one path in a box 1024 high`)
  return { name, width: Number(width), outline }
}

function borrow(set: string, names: string[]): Drawing[] {
  const font = parse(new Uint8Array(readFileSync(join(sets, 'Fonts', `${set}.ttf`))).buffer)
  const codes = JSON.parse(readFileSync(join(sets, 'glyphmaps', `${set}.json`), 'utf8')) as Partial<
    Record<string, number>
  >
  const baseline = (font.ascender / font.unitsPerEm) * EM

  return names.map((name) => {
    const code = codes[name]
    if (code === undefined) throw new Error(`${set} has no icon "${name}"`)
    const path = font.charToGlyph(String.fromCodePoint(code)).getPath(0, baseline, EM)
    return { name, width: EM, outline: path.toPathData(1) }
  })
}

const numbered = (drawings: Drawing[], firstCode: number) =>
  drawings.map((drawing, index) => ({ ...drawing, code: firstCode + index }))

const glyphs = [
  ...numbered(OWN_ICONS.map(readDrawing), FIRST_OWN_CODE),
  ...numbered(
    Object.entries(borrowedIcons).flatMap(([set, names]) => borrow(set, names)),
    FIRST_BORROWED_CODE,
  ),
]

const codes = Object.fromEntries(glyphs.map(({ name, code }) => [name, code]))
const repeated = glyphs.find(({ name, code }) => codes[name] !== code)
if (repeated) throw new Error(`Two icons are named "${repeated.name}"`)

const glyphTags = glyphs.map(({ name, code, width, outline }) => {
  // Fonts measure upwards from the baseline.
  const d = svgpath(outline).unarc().matrix([1, 0, 0, -1, 0, ASCENT]).round(1).toString()
  return `<glyph glyph-name="${name}" unicode="&#${code};" horiz-adv-x="${width}" d="${d}"/>`
})

const svgFont = `<svg xmlns="http://www.w3.org/2000/svg"><defs>
  <font id="${FAMILY}" horiz-adv-x="${EM}">
    <font-face font-family="${FAMILY}" units-per-em="${EM}" ascent="${ASCENT}" descent="${ASCENT - EM}"/>
    <missing-glyph horiz-adv-x="${EM}"/>
    ${glyphTags.join('\n')}
  </font>
</defs></svg>`

// A fixed timestamp makes the build reproducible.
writeFileSync(join(target, `${FAMILY}.ttf`), svg2ttf(svgFont, { ts: 0 }).buffer)
writeFileSync(join(target, 'iconGlyphs.json'), `${JSON.stringify(codes, null, 2)}\n`)
console.log(`${FAMILY}.ttf: ${glyphs.length} glyphs`)
