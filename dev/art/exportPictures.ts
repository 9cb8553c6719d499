// Renders the SVG sources of ./pictures into src/resources/images: `npx tsx
// dev/art/exportPictures.ts`. Needs Chromium and ImageMagick. The exports are committed, so a build
// needs neither.
import { execFileSync } from 'node:child_process'
import { readFileSync } from 'node:fs'
import path from 'node:path'

import { chromium } from '@playwright/test'

import { ensureChromium } from '@dev/journeys/support/chromium'

interface Picture {
  name: string
  /** The source's name, where it differs from the export's. */
  source?: string
  side: number
  /** The height of a non-square image; `side` is then its width. */
  height?: number
  /** The fraction of the image's side that the artwork fills. */
  share?: number
  /** Any CSS background; transparent when absent. */
  background?: string
  radius?: string
  /** Any CSS filter. */
  filter?: string
  /** Stored with 255 colours: a third of the weight, but transparent edges would fray. */
  indexed?: boolean
}

const DARK_TEAL = '#003136'

const pictures: Picture[] = [
  { name: 'bible_search', side: 600, indexed: true },
  { name: 'library_search', side: 600, indexed: true },
  { name: 'discover_search', side: 600, indexed: true },
  { name: 'gospel-films', side: 840, height: 540 },
  { name: 'jesus_film', side: 840, height: 540 },
  { name: 'followJesus', side: 981, height: 420 },
  { name: 'seeking_a_church', side: 981, height: 420 },
  { name: 'donate', side: 981, height: 720 },
  { name: 'collection', side: 420, indexed: true },
  { name: 'day_completed', side: 480, indexed: true },
  { name: 'plan_completed', side: 480, indexed: true },
  { name: 'verified', side: 64 },
  { name: 'icon', source: 'mark', side: 1024, share: 0.76, background: DARK_TEAL },
  // Android may mask everything outside the central circle of 61 %.
  { name: 'adaptive-icon', source: 'mark', side: 1024, share: 0.56 },
  // Android uses only the outline of a notification's icon.
  { name: 'notification-icon', source: 'mark', side: 96, filter: 'brightness(0) invert(1)' },
  { name: 'player_artwork', source: 'mark', side: 512, share: 0.76, background: DARK_TEAL },
  { name: 'landing', source: 'mark', side: 288 },
  { name: 'splash', source: 'mark', side: 1024, share: 0.62 },
  { name: 'favicon', source: 'mark', side: 96, share: 0.9, background: DARK_TEAL, radius: '22%' },
]

const sources = path.join(__dirname, 'pictures')
const exported = path.join(__dirname, '../../src/resources/images')

function pageOf({
  name,
  source = name,
  share = 1,
  background = 'none',
  radius = '0',
  filter = 'none',
}: Picture) {
  return `
    <style>
      body { margin: 0 }
      div { height: 100vh; display: flex; align-items: center; justify-content: center;
            background: ${background}; border-radius: ${radius} }
      svg { width: ${share * 100}vw; height: ${share * 100}vh; filter: ${filter} }
    </style>
    <div>${readFileSync(path.join(sources, `${source}.svg`), 'utf8')}</div>`
}

async function exportPictures() {
  const browser = await chromium.launch({ executablePath: ensureChromium() })
  try {
    const page = await browser.newPage()
    for (const picture of pictures) {
      const file = path.join(exported, `${picture.name}.png`)
      await page.setViewportSize({ width: picture.side, height: picture.height ?? picture.side })
      await page.setContent(pageOf(picture))
      await page.screenshot({ path: file, omitBackground: true })
      if (picture.indexed)
        execFileSync('convert', [file, '-strip', '+dither', '-colors', '255', file])
    }
  } finally {
    await browser.close()
  }
}

void exportPictures()
