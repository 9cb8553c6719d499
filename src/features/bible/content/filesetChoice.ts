/*
 * Chooses which of a Bible's filesets supplies a book's content of a given type. The filesets are
 * first grouped by type; audio then goes through a strict choice that may yield nothing, while
 * other types fall back to the first fileset of their type. List order breaks ties, so the
 * grouping preserves it.
 */
import { FileSetTypes, UnusableAudioCodecTypes, type TestamentTypes } from '@/core/appTypes'
import { filesetGeneralSizeTypes } from '@/core/constants'
import type { Fileset, Filesets } from '@/core/records/bible'
import type { AudioKind } from '@/core/records/chapter'

const PREFERRED_BITRATES = ['64kbps', '128kbps']
const COMPLETE = 'C'

type TypedFilesets = Partial<Record<FileSetTypes, Fileset[]>>

interface Wanted {
  filesetType: FileSetTypes
  testament: TestamentTypes
  filesets: Filesets | Fileset[] | undefined
  /** A stream cannot be stored, so none is chosen. */
  useFilesetForDownload?: boolean
}

/**
 * hlxProd comes first, so where both lists offer a suitable fileset of one type, the one from
 * hlxProd is chosen.
 */
const listFilesets = (filesets: Filesets | Fileset[] = []) =>
  Array.isArray(filesets) ? filesets : [...(filesets.hlxProd ?? []), ...(filesets.hlxVid ?? [])]

export function getBibleTypedFilesets(filesets?: Filesets | Fileset[]): TypedFilesets {
  const typed: TypedFilesets = {}
  for (const fileset of listFilesets(filesets)) (typed[fileset.type] ??= []).push(fileset)
  return typed
}

/** What kind of recording a fileset holds, streamed or not; undefined unless the Bible lists it. */
export function getAudioKind(
  filesets: Filesets | undefined,
  filesetId: string | undefined,
): AudioKind | undefined {
  // A listed fileset without 'drama' in its type counts as 'audio', even a text one, so the id
  // should belong to a recording.
  const fileset = listFilesets(filesets).find(({ id }) => id === filesetId)
  return fileset && (fileset.type.includes('drama') ? 'audio_drama' : 'audio')
}

function chooseAudio(kind: AudioKind, typed: TypedFilesets, wanted: Wanted) {
  // The size is matched as a substring, so 'NTP' serves 'NT'.
  const isUsable = ({ size, codec }: Fileset) =>
    codec !== UnusableAudioCodecTypes.opus &&
    (size.includes(wanted.testament) || filesetGeneralSizeTypes.includes(size))

  // The first usable stream wins whatever its bitrate, which matters only among files.
  const stream = wanted.useFilesetForDownload ? undefined : typed[`${kind}_stream`]?.find(isUsable)
  const files = typed[kind]?.filter(isUsable) ?? []
  return (
    stream ?? files.find(({ bitrate = '' }) => PREFERRED_BITRATES.includes(bitrate)) ?? files[0]
  )
}

/** The fileset from which a book of this testament takes its content of one kind. */
export function getPrimaryFilesetMeta(wanted: Wanted): Fileset | undefined {
  const { filesetType, testament } = wanted
  const typed = getBibleTypedFilesets(wanted.filesets)
  if (filesetType === FileSetTypes.AUDIO || filesetType === FileSetTypes.AUDIO_DRAMA) {
    return chooseAudio(filesetType, typed, wanted)
  }

  const ofType = typed[filesetType] ?? []
  // The last fallback may cover another testament, so a result does not prove that the book is in
  // it.
  return ofType.find(({ size }) => size.includes(testament) || size === COMPLETE) ?? ofType[0]
}
