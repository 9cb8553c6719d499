import { getFilesetType } from './getFilesetType'

interface Item {
  filesetId?: string
  hasAudio?: boolean
  lacksRecording?: boolean
}

/** Whether the player can play the item. Texts and film clips are only read. */
export const hasItemAudio = ({ filesetId = '', hasAudio, lacksRecording }: Item) =>
  !lacksRecording && (hasAudio ?? getFilesetType(filesetId.slice(6)).includes('audio'))
