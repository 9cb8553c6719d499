import { useSyncExternalStore } from 'react'

import { audioPlayer } from '../audioPlayer'

export interface VerseStart {
  verse: number
  /** Seconds into the chapter's recording. */
  start: number
}

export interface VerseTiming {
  fullChapterId: string
  /** The recording that was timed; a chapter may have two. */
  url: string
  /** In the order of the recording; empty when it has no timestamps. */
  starts: VerseStart[]
}

const listeners = new Set<() => void>()
let timing: VerseTiming | undefined
let playingVerse = 0

/** Undefined until the reader's chapter is the player's track and its timestamps have loaded. */
export const getVerseTiming = () =>
  timing?.url === audioPlayer.getTrack()?.url ? timing : undefined

export function updatePlayingVerse() {
  const { position } = audioPlayer.getProgress()
  // A chapter that is loaded but not started has no verse yet, even if its first one begins at 0.
  const starts = position > 0 ? getVerseTiming()?.starts : undefined
  const verse = starts?.findLast(({ start }) => start <= position)?.verse ?? 0
  if (verse === playingVerse) return
  playingVerse = verse
  for (const listener of [...listeners]) listener()
}

export function setVerseTiming(next: VerseTiming) {
  timing = next
  updatePlayingVerse()
}

/** The verse of the reader's chapter at the playback position; 0 for none. */
export const getPlayingVerse = () => playingVerse

/** The listener is called once for each change of the verse, not for each step of the position. */
function subscribePlayingVerse(listener: () => void) {
  listeners.add(listener)
  return () => void listeners.delete(listener)
}

export const usePlayingVerse = () => useSyncExternalStore(subscribePlayingVerse, getPlayingVerse)
