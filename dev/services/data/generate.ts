// Regenerates the files in `media/` and `pictures/`: `npx tsx dev/services/data/generate.ts`. Needs
// an ffmpeg built with librsvg, libmp3lame and libx264.
import { execFileSync } from 'node:child_process'
import { mkdtempSync, rmSync, truncateSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

import { CLIP_BYTES, FILM_SECONDS } from '../media/lengths'
import { dawn, land, logo, scenes, sun, svg } from './scenes'

const scratch = mkdtempSync(join(tmpdir(), 'tavora-media-'))
const picture = (name: string) => join(__dirname, 'pictures', name)
const media = (name: string) => join(__dirname, 'media', name)

function ffmpeg(inputs: string[], options: string, output: string) {
  execFileSync('ffmpeg', ['-y', '-v', 'error', ...inputs, ...options.split(' '), output])
}

function render(drawing: string, output: string, [width, height] = [960, 540]) {
  const source = join(scratch, 'drawing.svg')
  writeFileSync(source, drawing.replace('<svg ', `<svg width="${width}" height="${height}" `))
  ffmpeg(['-i', source], '-q:v 3', output)
  return output
}

/** A soft bell that rings every three seconds. */
const bell = (pitch: number) => [
  '-f',
  'lavfi',
  '-i',
  `aevalsrc='0.2*min(1,40*mod(t,3))*exp(-2.2*mod(t,3))*(sin(2*PI*${pitch}*t)+0.3*sin(3*PI*${pitch}*t))':s=48000`,
]

for (const [name, scene] of Object.entries(scenes)) render(svg(scene), picture(`${name}.jpg`))
render(svg(scenes.book, '210 0 540 540'), picture('art.png'), [512, 512])
render(logo, picture('logo.png'), [192, 192])
writeFileSync(picture('logo.svg'), logo)
writeFileSync(picture('broken.svg'), logo.slice(0, logo.indexOf('fill=')))

// Without headers and bit reservoir every frame is independent, so clips can be concatenated.
for (const [name, pitch] of Object.entries({ plain: 392, drama: 294 })) {
  const clip = media(`${name}.mp3`)
  ffmpeg(bell(pitch), '-t 4 -ac 1 -b:a 64k -reservoir 0 -write_xing 0 -id3v2_version 0', clip)
  truncateSync(clip, CLIP_BYTES)
}

const layers = [dawn, sun(480, 270, 70), land].flatMap((layer, n) => [
  '-loop',
  '1',
  '-i',
  render(svg(layer), join(scratch, `layer${n}.png`)),
])
ffmpeg(
  [...layers, ...bell(330)],
  `-filter_complex [0][1]overlay=y=130-9*t:format=rgb:alpha=premultiplied[sky];[sky][2]overlay=format=rgb:alpha=premultiplied,scale=640:360,format=yuv420p ` +
    `-t ${FILM_SECONDS} -r 25 -g 50 -c:v libx264 -crf 25 -c:a aac -b:a 24k -movflags +faststart`,
  media('film.mp4'),
)
ffmpeg(['-i', media('film.mp4')], '-c copy -f mpegts', media('film.m2t'))

rmSync(scratch, { recursive: true })
