/*
 * Checks which fileset getPrimaryFilesetMeta picks from a list of offers, for audio and for text.
 * Each offer gets its index as its id, so a table row can state the expected choice as a position.
 * Audio rows run twice over the same offers, once for playing and once for download.
 */
import type { FileSetTypes, TestamentTypes } from '@/core/appTypes'
import type { Fileset } from '@/core/records/bible'

import { getPrimaryFilesetMeta } from './filesetChoice'

type Offer = Omit<Fileset, 'id'>

/** The position of the chosen fileset among the offered ones. */
function choose(
  filesetType: FileSetTypes,
  testament: TestamentTypes,
  offers: Offer[],
  useFilesetForDownload = false,
) {
  const hlxProd = offers.map((offer, index) => ({ ...offer, id: String(index) }))
  return getPrimaryFilesetMeta({
    filesetType,
    testament,
    filesets: { hlxProd },
    useFilesetForDownload,
  })?.id
}

const file = (size: string, bitrate = '64kbps', codec = 'mp3'): Offer => ({
  type: 'audio',
  size,
  bitrate,
  codec,
})
const stream = (size: string, codec = 'mp3'): Offer => ({ type: 'audio_stream', size, codec })
const text = (size: string): Offer => ({ type: 'text_plain', size })

// The order of the offers decides between equals. In the bitrate row, the 16kbps file at 0 is
// passed over, and the 64kbps one at 1 wins because it comes before the 128kbps one.
it.each<[string, Offer[], string | undefined, string | undefined]>([
  ['a stream plays, a file is downloaded', [file('NT'), stream('NT')], '1', '0'],
  ['a stream alone cannot be downloaded', [stream('NTP')], '0', undefined],
  [
    'opus is passed over',
    [stream('NT', 'opus'), file('NT', '64kbps', 'opus'), file('NT')],
    '2',
    '2',
  ],
  [
    '64 and 128 kbps rank equal, above others',
    [file('NT', '16kbps'), file('NT'), file('C', '128kbps')],
    '1',
    '1',
  ],
  ['any bitrate serves as the last resort', [file('OT'), file('P', '16kbps')], '1', '1'],
  ['the other testament never serves', [file('OT'), stream('OT')], undefined, undefined],
  [
    'the other recording never serves',
    [{ type: 'audio_drama_stream', size: 'NT' }],
    undefined,
    undefined,
  ],
])('audio: %s', (_, offers, played, downloaded) => {
  expect(choose('audio', 'NT', offers)).toBe(played)
  expect(choose('audio', 'NT', offers, true)).toBe(downloaded)
})

// Unlike audio, text falls back to the first fileset of its type: AP finds neither its own
// testament nor a complete text, and gets position 0.
it.each<[TestamentTypes, Offer[], string | undefined]>([
  ['OT', [text('NT'), text('OTP')], '1'],
  ['OT', [text('P'), text('C')], '1'],
  ['AP', [text('NT'), text('OT')], '0'],
  ['NT', [file('NT')], undefined],
])('text of %s among %j', (testament, offers, chosen) => {
  expect(choose('text_plain', testament, offers)).toBe(chosen)
})
