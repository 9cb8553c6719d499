import { useSyncExternalStore } from 'react'

import { subscribeInFront } from '@/platform/appState/subscribeInFront'

import { audioPlayer } from '../audioPlayer'

export interface VerseStart {
  verse: number
  /** Seconds into the chapter's recording. */
  start: number
}

export interface VerseTiming {
  fullChapterId: string
  /** The recording with these timestamps. A chapter may have two recordings. */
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
  // Before the chapter starts there is no playing verse, even if the first one begins at 0.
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

/** Calls the listener when the verse changes, not whenever the position does. */
const subscribePlayingVerse = subscribeInFront((listener) => {
  listeners.add(listener)
  return () => void listeners.delete(listener)
})

export const usePlayingVerse = () => useSyncExternalStore(subscribePlayingVerse, getPlayingVerse)
