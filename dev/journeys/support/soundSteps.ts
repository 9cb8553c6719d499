import { expect, type Page } from '@playwright/test'

export interface Sound {
  /** The URL of the audio that is playing, or played last. */
  source: string
  position: number
  rate: number
  /** Of the decoded samples times the volume, 0 to 1; 0 while nothing plays. */
  loudness: number
}

declare global {
  interface Window {
    hear?: () => Sound
  }
}

/** Runs in the page: routes every audio element through an analyser on its way to the speaker. */
function tapAudio() {
  // The longest that an analyser looks back: 0.7 seconds, in which a slow test still hears a bell.
  const samples = new Float32Array(32_768)
  let analyser: AnalyserNode | undefined
  let last: HTMLAudioElement | undefined

  window.Audio = new Proxy(Audio, {
    construct(Native) {
      const element = new Native()
      // Without CORS, the analyser reads cross-origin audio as silence.
      element.crossOrigin = 'anonymous'
      analyser ??= new AnalyserNode(new AudioContext(), { fftSize: samples.length })
      const context = analyser.context as AudioContext
      context.createMediaElementSource(element).connect(analyser).connect(context.destination)
      element.addEventListener('play', () => {
        last = element
        void context.resume()
      })
      return element
    },
  })

  window.hear = () => {
    analyser?.getFloatTimeDomainData(samples)
    return {
      source: last?.currentSrc ?? '',
      position: last?.currentTime ?? 0,
      rate: last?.playbackRate ?? 1,
      loudness: Math.max(...samples),
    }
  }
}

/** Call before the app is opened. */
export const startListening = (page: Page) => page.addInitScript(tapAudio)

export async function hear(page: Page) {
  const sound = await page.evaluate(() => window.hear?.())
  if (!sound) throw new Error('Call startListening before the app is opened.')
  return sound
}

/** Waits for real sound from a URL that contains `source`, at or after second `from`. */
export async function expectSound(page: Page, source: string, from = 0) {
  await expect(async () => {
    const sound = await hear(page)
    expect(sound.source).toContain(source)
    expect(sound.position).toBeGreaterThanOrEqual(from)
    expect(sound.loudness).toBeGreaterThan(0.02)
  }).toPass({ intervals: [100] })
}

/**
 * Waits until playback has come as far as second `from`. In a sample passage of a few verses,
 * `expectSound` could miss it: each verse is a bell that fades within a second.
 */
export const waitForPosition = (page: Page, from: number) =>
  expect
    .poll(async () => (await hear(page)).position, { intervals: [100] })
    .toBeGreaterThanOrEqual(from)

/** Speech has pauses, so silence also requires that the position does not advance. */
export async function expectSilence(page: Page) {
  let before = -1
  await expect(async () => {
    const { position, loudness } = await hear(page)
    const hasMoved = position !== before
    before = position
    expect({ hasMoved, loudness }).toEqual({ hasMoved: false, loudness: 0 })
  }).toPass({ intervals: [300] })
}
