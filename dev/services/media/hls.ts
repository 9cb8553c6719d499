export const HLS_TYPE = 'application/vnd.apple.mpegurl'

export const hlsList = <Cue extends { seconds: number }>(
  cues: Cue[],
  segmentUrl: (cue: Cue) => string,
) =>
  [
    '#EXTM3U',
    '#EXT-X-VERSION:3',
    '#EXT-X-PLAYLIST-TYPE:VOD',
    `#EXT-X-TARGETDURATION:${Math.ceil(Math.max(...cues.map((cue) => cue.seconds)))}`,
    '#EXT-X-MEDIA-SEQUENCE:0',
    ...cues.flatMap((cue) => [`#EXTINF:${cue.seconds.toFixed(3)},`, segmentUrl(cue)]),
    '#EXT-X-ENDLIST',
    '',
  ].join('\n')
