// Records the animated pictures/initial_video.svg and keeps its first frame as the poster image:
// `npx tsx dev/art/exportLandingFilm.ts`. Needs Chromium and ffmpeg. The exports are committed.
import { execFileSync } from 'node:child_process'
import { mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import path from 'node:path'

import { chromium } from '@playwright/test'

import { ensureChromium } from '@dev/journeys/support/chromium'

/**
 * With the frame rate this gives 240 pictures, 0.png to 239.png, one for each 50 ms from 0 to
 * 11,950.
 */
const SECONDS = 12
const FRAME_RATE = 20
/**
 * Both sides must stay even: yuv420p halves the colour planes in each direction, and libx264
 * refuses odd sizes.
 */
const viewport = { width: 720, height: 1558 }

const source = readFileSync(path.join(__dirname, 'pictures/initial_video.svg'), 'utf8')
const resources = path.join(__dirname, '../../src/resources')

async function drawFrames(folder: string) {
  const browser = await chromium.launch({ executablePath: ensureChromium() })
  try {
    const page = await browser.newPage({ viewport })
    await page.setContent(`<style>body { margin: 0 } svg { display: block }</style>${source}`)
    for (let frame = 0; frame < SECONDS * FRAME_RATE; frame++) {
      await page.evaluate(
        (time) => {
          // Paused animations stand still at the time they are given, so a slow screenshot can't
          // shift the film. Frame 30, for example, shows the moment at 1,500 ms, however long the
          // 30 before it took.
          for (const animation of document.getAnimations()) {
            animation.pause()
            animation.currentTime = time
          }
        },
        (frame * 1000) / FRAME_RATE,
      )
      await page.screenshot({ path: path.join(folder, `${frame}.png`) })
    }
  } finally {
    await browser.close()
  }
}

function encode(input: string, options: string, output: string) {
  const files = ['-framerate', String(FRAME_RATE), '-i', input]
  const target = path.join(resources, output)
  // The options are split at single spaces, so no value among them may contain one. `-y` replaces
  // an earlier export without asking, and a failing ffmpeg throws, which ends the export.
  execFileSync('ffmpeg', ['-y', '-loglevel', 'error', ...files, ...options.split(' '), target])
}

async function exportLandingFilm() {
  const folder = mkdtempSync(path.join(tmpdir(), 'landing-film-'))
  try {
    // All frames must be on disk before the first encoding starts. The folder is removed even when
    // a step fails.
    await drawFrames(folder)
    // Without an explicit colour space, players guess one and the video no longer matches the
    // poster.
    const colors =
      '-vf scale=out_color_matrix=bt709 -pix_fmt yuv420p -colorspace bt709 -color_primaries bt709 -color_trc iec61966-2-1'
    const film = `${colors} -c:v libx264 -preset veryslow -crf 24 -aq-mode 3 -movflags +faststart`
    encode(path.join(folder, '%d.png'), film, 'videos/initial_video.mp4')
    encode(path.join(folder, '0.png'), '-q:v 3', 'images/initial_image.jpg')
  } finally {
    rmSync(folder, { recursive: true })
  }
}

void exportLandingFilm()
