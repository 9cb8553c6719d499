import { FileSetTypes } from '../appTypes'

/**
 * The kind of a fileset, read from what follows the Bible id (its first six characters): a version
 * code such as "BDA" must not be taken for a kind.
 */
export function getFilesetType(idSuffix = '') {
  if (/DA(16)?$/.test(idSuffix)) return FileSetTypes.AUDIO_DRAMA
  if (idSuffix.endsWith('SA')) return FileSetTypes.AUDIO_STREAM
  if (idSuffix.endsWith('DV')) return FileSetTypes.VIDEO_STREAM
  return FileSetTypes.TEXT_PLAIN
}
