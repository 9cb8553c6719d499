import type { Chapter } from '../catalogue/bibles'
import spokenChapters from '../data/speech/chapters.json'
import { dataFile } from '../dataFile'
import { lazy } from '../lazy'
import { range } from '../values'
import type { World } from '../world'
import { CLIP_SECONDS } from './lengths'
import { splitMp3 } from './mp3'

export interface VerseRange {
  first: number
  last: number
}

/** The audio of a chapter, in parts: part 0 is the lead-in, part n is verse n. */
export interface Recording {
  /** The second at which each verse begins. */
  starts: number[]
  duration: number
  parts: () => Buffer[]
}

/** A part's position within an excerpt. */
export interface Cue {
  part: number
  start: number
  seconds: number
}

const clips = {
  plain: lazy(() => dataFile('media', 'plain.mp3')),
  drama: lazy(() => dataFile('media', 'drama.mp3')),
}

const speech = spokenChapters.map(({ file, drama = file, verses: starts, duration, ...place }) => {
  const recording = (name: string): Recording => ({
    starts,
    duration,
    parts: lazy(() => splitMp3(dataFile('speech', name), starts)),
  })
  return { ...place, plain: recording(file), drama: recording(drama) }
})

export function recordingOf(world: World, chapter: Chapter): Recording {
  const { bible, fileset, book, number, verses } = chapter
  const voice = fileset.type.includes('drama') ? 'drama' : 'plain'
  const spoken = speech.find(
    (entry) => entry.bible === bible.id && entry.book === book.id && entry.chapter === number,
  )
  if (spoken && !world.shortAudio) return spoken[voice]
  return {
    starts: range(1, verses.length).map((verse) => verse * CLIP_SECONDS),
    duration: (verses.length + 1) * CLIP_SECONDS,
    parts: () => range(0, verses.length).map(clips[voice]),
  }
}

const toHundredths = (seconds: number) => Math.round(seconds * 100) / 100

/** Lays out some verses, or the whole chapter with its lead-in. */
export function excerpt({ starts, duration }: Recording, verses?: VerseRange): Cue[] {
  const startOf = (part: number) => (part === 0 ? 0 : (starts[part - 1] ?? duration))
  const { first, last } = verses ?? { first: 0, last: starts.length }
  return range(first, Math.min(last, starts.length)).map((part) => ({
    part,
    start: toHundredths(startOf(part) - startOf(first)),
    seconds: toHundredths(startOf(part + 1) - startOf(part)),
  }))
}
