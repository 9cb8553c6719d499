import { FileSetTypes } from '@/core/appTypes'
import type { SearchAudioFileset } from '@/core/records/search'

const STREAMS = [FileSetTypes.AUDIO_DRAMA_STREAM, FileSetTypes.AUDIO_STREAM]
const FILES = [FileSetTypes.AUDIO_DRAMA, FileSetTypes.AUDIO]

function getFileset(filesets: SearchAudioFileset[], wanted: FileSetTypes, testament: string) {
  const ofSize = (matches: (size: string) => boolean) =>
    filesets.filter(
      ({ type, setTypeCode, size, setSizeCode }) =>
        (type ?? setTypeCode) === wanted && matches(size ?? setSizeCode ?? ''),
    )
  const candidates = [
    ...ofSize((size) => size === 'C').slice(0, 1),
    ...ofSize((size) => size === testament),
    ...ofSize((size) => size.includes(`${testament}P`)),
    ...ofSize((size) => size === 'P').slice(0, 1),
  ]
  // "16" marks a recording of low quality.
  return candidates.find(({ id }) => !id.includes('16')) ?? candidates[0]
}

/** The recording in which a found verse is played. Only a stream can be cut into verses. */
export function chooseSearchFileset(filesets: SearchAudioFileset[], testament: string) {
  const firstOf = (kinds: FileSetTypes[]) =>
    kinds.map((kind) => getFileset(filesets, kind, testament)).find(Boolean)
  const stream = firstOf(STREAMS)
  return { filesetId: (stream ?? firstOf(FILES))?.id, isStream: stream !== undefined }
}
