import { AudioSourceTypes } from '@/core/appTypes'
import { isRecord } from '@/core/utils/isRecord'
import { log } from '@/core/utils/log'
import { storage } from '@/platform/storage/storage'

import { audioPlayer } from '../audioPlayer'

const getKey = (mode: AudioSourceTypes) =>
  mode === AudioSourceTypes.BIBLE ? 'chapterDetailPosition' : 'planPosition'

export function savePosition(mode: AudioSourceTypes) {
  const track = audioPlayer.getTrack()
  if (!track) return
  const record = {
    parsedPosition: Math.floor(audioPlayer.getProgress().position),
    trackId: track.id,
  }
  storage
    .setItem(getKey(mode), JSON.stringify(record))
    .catch((error: unknown) => log('Position not saved', error))
}

/** The track's saved position. Older versions saved no track id; theirs fits any track. */
export async function readPosition(mode: AudioSourceTypes, trackId: string | undefined) {
  try {
    const record: unknown = JSON.parse((await storage.getItem(getKey(mode))) ?? 'null')
    if (!isRecord(record) || typeof record.parsedPosition !== 'number') return undefined
    return (record.trackId ?? trackId) === trackId ? record.parsedPosition : undefined
  } catch (error) {
    log('Saved position not read', error)
    return undefined
  }
}
