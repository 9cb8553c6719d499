const KINDS = {
  _ET: { type: 'text_plain' },
  _TF: { type: 'text_format' },
  '1DAO': { type: 'audio', codec: 'opus', bitrate: '16kbps' },
  '2DA16': { type: 'audio_drama', codec: 'mp3', bitrate: '16kbps' },
  '1DA': { type: 'audio', codec: 'mp3', bitrate: '64kbps' },
  '2DA': { type: 'audio_drama', codec: 'mp3', bitrate: '64kbps' },
  '1SA': { type: 'audio_stream', codec: 'mp3', bitrate: '64kbps' },
  '2SA': { type: 'audio_drama_stream', codec: 'mp3', bitrate: '64kbps' },
  '2DV': { type: 'video_stream' },
} as const

const SIZES = { C: 'C', O: 'OT', N: 'NT', P: 'NTP' } as const

export type Ending = keyof typeof KINDS
type SizeLetter = keyof typeof SIZES
/** The id suffixes of a Bible's filesets, by the letter of what they cover. */
export type FilesetPlan = [SizeLetter, Ending[]][]

export interface Fileset {
  id: string
  type: (typeof KINDS)[Ending]['type']
  size: (typeof SIZES)[SizeLetter]
  codec?: string
  bitrate?: string
}

export const makeFilesets = (bibleId: string, plan: FilesetPlan): Fileset[] =>
  plan.flatMap(([letter, endings]) =>
    endings.map((ending) => ({
      id: bibleId + letter + ending,
      ...KINDS[ending],
      size: SIZES[letter],
    })),
  )

/** `text`, `audio` or `video`. */
export const mediumOf = ({ type }: Fileset) => type.split('_')[0]

export const isAudio = (fileset: Fileset) => mediumOf(fileset) === 'audio'

export const isVideo = (fileset: Fileset) => mediumOf(fileset) === 'video'
