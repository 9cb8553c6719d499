import type { SearchAudioFileset } from '@/core/records/search'

import { chooseSearchFileset } from './chooseSearchFileset'

const drama = (id: string, size: string): SearchAudioFileset => ({ id, type: 'audio_drama', size })
const stream: SearchAudioFileset = { id: 'stream', setTypeCode: 'audio_stream', setSizeCode: 'NTP' }

test.each([
  ['a plain stream before drama', [drama('drama', 'C'), stream], 'stream', true],
  ['a complete Bible before a testament', [drama('nt', 'NT'), drama('all', 'C')], 'all', false],
  ['low quality last', [drama('all16', 'C'), drama('nt', 'NT')], 'nt', false],
  ['nothing of the other testament', [drama('ot', 'OT')], undefined, false],
])('it takes %s', (_, filesets, filesetId, isStream) => {
  expect(chooseSearchFileset(filesets, 'NT')).toEqual({ filesetId, isStream })
})
