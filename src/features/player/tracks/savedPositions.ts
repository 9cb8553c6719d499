import { isRecord } from '@/core/utils/isRecord'
import { log } from '@/core/utils/log'
import { storage } from '@/platform/storage/storage'

import { audioPlayer } from '../audioPlayer'

const CHAPTER_KEY = 'chapterDetailPosition'

export function saveChapterPlayerPosition() {
  const track = audioPlayer.getTrack()
  if (!track) return
  const record = {
    parsedPosition: Math.floor(audioPlayer.getProgress().position),
    trackId: track.id,
  }
  storage
    .setItem(CHAPTER_KEY, JSON.stringify(record))
    .catch((error: unknown) => log('Position not saved', error))
}

/** The saved position in the chapter. Older versions saved no track id; theirs fits any track. */
export async function readChapterPosition(trackId: string | undefined) {
  try {
    const record: unknown = JSON.parse((await storage.getItem(CHAPTER_KEY)) ?? 'null')
    if (!isRecord(record) || typeof record.parsedPosition !== 'number') return undefined
    return (record.trackId ?? trackId) === trackId ? record.parsedPosition : undefined
  } catch (error) {
    log('Saved position not read', error)
    return undefined
  }
}
