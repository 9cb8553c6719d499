import type { Cue } from './recording'

export const HLS_TYPE = 'application/vnd.apple.mpegurl'

export const hlsList = (cues: Cue[], segmentAddress: (cue: Cue) => string) =>
  [
    '#EXTM3U',
    '#EXT-X-VERSION:3',
    '#EXT-X-PLAYLIST-TYPE:VOD',
    `#EXT-X-TARGETDURATION:${Math.ceil(Math.max(...cues.map((cue) => cue.seconds)))}`,
    '#EXT-X-MEDIA-SEQUENCE:0',
    ...cues.flatMap((cue) => [`#EXTINF:${cue.seconds.toFixed(3)},`, segmentAddress(cue)]),
    '#EXT-X-ENDLIST',
    '',
  ].join('\n')

/** The ID3 tag that tells where a plain audio segment lies in its stream (RFC 8216, 3.4). */
export function timestampTag(seconds: number) {
  const ticks = Buffer.alloc(8)
  ticks.writeUIntBE(Math.round(seconds * 90_000), 2, 6)
  const content = [Buffer.from('com.apple.streaming.transportStreamTimestamp\0'), ticks]
  const size = Buffer.concat(content).length
  const frameHeader = Buffer.from([...Buffer.from('PRIV'), 0, 0, 0, size, 0, 0])
  const tagHeader = Buffer.from([
    ...Buffer.from('ID3'),
    4,
    0,
    0,
    0,
    0,
    0,
    size + frameHeader.length,
  ])
  return Buffer.concat([tagHeader, frameHeader, ...content])
}
