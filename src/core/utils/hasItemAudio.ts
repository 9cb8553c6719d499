import type { CandidateItem, PlaylistItem } from '../records/playlist'
import { getFilesetType } from './getFilesetType'

type Item = Partial<
  Pick<CandidateItem, 'filesetId' | 'hasAudio'> & Pick<PlaylistItem, 'lacksRecording'>
>

/** Whether the player can play the item. Texts and film clips are only read. */
export const hasItemAudio = ({ filesetId = '', hasAudio, lacksRecording }: Item) =>
  !lacksRecording && (hasAudio ?? getFilesetType(filesetId.slice(6)).includes('audio'))
