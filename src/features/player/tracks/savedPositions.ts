import { isRecord } from '@/core/utils/isRecord'
import { log } from '@/core/utils/log'
import { storage } from '@/platform/storage/storage'

import { audioPlayer } from '../audioPlayer'

const keys = { chapter: 'chapterDetailPosition', plan: 'planPosition' }
type Kind = keyof typeof keys

function savePosition(kind: Kind) {
  const track = audioPlayer.getTrack()
  if (!track) return
  const record = {
    parsedPosition: Math.floor(audioPlayer.getProgress().position),
    trackId: track.id,
  }
  storage
    .setItem(keys[kind], JSON.stringify(record))
    .catch((error: unknown) => log('Position not saved', error))
}

export const saveChapterPlayerPosition = () => savePosition('chapter')
export const savePlanPlayerPosition = () => savePosition('plan')

/** The saved second of that track. Older versions named no track; their record matches any. */
export async function readSavedPosition(kind: Kind, trackId: string | undefined) {
  try {
    const record: unknown = JSON.parse((await storage.getItem(keys[kind])) ?? 'null')
    if (!isRecord(record) || typeof record.parsedPosition !== 'number') return undefined
    return (record.trackId ?? trackId) === trackId ? record.parsedPosition : undefined
  } catch (error) {
    log('Saved position not read', error)
    return undefined
  }
}

/** Works once: seeking there again later could complete an item that was not heard. */
export async function restoreSavedTrackPosition(kind: Kind) {
  const track = audioPlayer.getTrack()
  const position = await readSavedPosition(kind, track?.id)
  if (position === undefined || track !== audioPlayer.getTrack()) return
  // A track that is under way has gone on from there, and keeps its position.
  if (audioPlayer.getProgress().position < 1) audioPlayer.seek(position)
  await storage.removeItem(keys[kind]).catch((error: unknown) => log('Position not removed', error))
}
