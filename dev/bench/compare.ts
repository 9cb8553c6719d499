import { chromium, type Page } from '@playwright/test'
import { buildWeb, type Entry } from '@dev/bundler/buildWeb'
import { openPage } from '@dev/journeys/support/openPage'
import { startStage } from '@dev/journeys/support/startStage'

/** A page, and how to measure it in a browser tab that has never seen it. */
interface Subject<T> {
  entry: Entry
  measure: (page: Page) => Promise<T>
}

async function open<T>({ entry, measure }: Subject<T>) {
  const stage = await startStage(await buildWeb(entry, { shaken: true }))
  const browser = await chromium.launch(stage.launchOptions)
  const samples: T[] = []
  return {
    samples,
    async takeSample() {
      const page = await openPage(browser, stage)
      samples.push(await measure(page))
      await page.close()
    },
    close: () => Promise.all([browser.close(), stage.close()]),
  }
}

/** Measures the two in turn, so that a busy moment of the machine hits both. */
export async function compare<T>(app: Subject<T>, bare: Subject<T>, { rounds = 7 } = {}) {
  const sides = await Promise.all([open(app), open(bare)])
  try {
    for (let round = 0; round < rounds; round++) {
      for (const side of sides) await side.takeSample()
    }
    return { app: sides[0].samples, bare: sides[1].samples }
  } finally {
    await Promise.all(sides.map((side) => side.close()))
  }
}

export function median(values: number[]) {
  return [...values].sort((a, b) => a - b)[Math.floor(values.length / 2)] ?? NaN
}

export function printFigure(name: string, figure: string, goal: string, isMet: boolean) {
  console.log(`${name.padEnd(8)} ${figure}; goal: ${goal}, ${isMet ? 'met' : 'MISSED'}`)
}
