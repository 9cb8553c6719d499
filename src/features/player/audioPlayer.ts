import type { PlayerTrack } from '@/core/records/player'
import { createAudioPlayer } from '@/platform/audio/createAudioPlayer'
import { createEngine } from '@/platform/audio/engine'

/** The app's one player. Anybody may play and pause it; its queue changes through the actions. */
export const audioPlayer = createAudioPlayer<PlayerTrack>(createEngine)
