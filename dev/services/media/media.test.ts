import { setUpTestClient } from '../testClient'
import { range } from '../values'

const { send, json, status } = setUpTestClient()
const bytes = async (path: string) => Buffer.from(await (await send(`GET ${path}`)).arrayBuffer())

/** Unwraps a transport stream: two tables, then packets of 188 bytes with one unit of audio. */
function framesOf(segment: Buffer) {
  const payloads = range(2, segment.length / 188 - 1).map((n) => {
    const packet = segment.subarray(n * 188, (n + 1) * 188)
    return packet.subarray(packet.readUInt8(3) & 0x20 ? 5 + packet.readUInt8(4) : 4)
  })
  return Buffer.concat(payloads).subarray(14)
}

it.each([
  ['bytes=0-99', 206, 'bytes 0-99/624000', 100],
  ['bytes=623000-', 206, 'bytes 623000-623999/624000', 1000],
  ['bytes=-500', 206, 'bytes 623500-623999/624000', 500],
  ['bytes=623990-999999', 206, 'bytes 623990-623999/624000', 10],
  ['bytes=624000-', 416, 'bytes */624000', 0],
  ['lines=1-2', 200, null, 624_000],
])('serves the range %s', async (requested, code, contentRange, length) => {
  const response = await send('GET /media/audio/ENGKJVN1DA/JHN/2.mp3', {
    headers: { range: requested },
  })
  expect(response.status).toBe(code)
  expect(response.headers.get('content-range')).toBe(contentRange)
  expect((await response.arrayBuffer()).byteLength).toBe(length)
})

it.each([
  ['ENGJXRN2SA-JHN-2-4-6', 9, 8000],
  ['ENGJXRN2SA-JHN-2--', 78, 8000],
  ['ENGJXRN2SA-JHN-2-1-25', 75, 8000],
  ['ENGJXRN2SA-JHN-3-16-18', 30.57, 3000],
  ['SPAR60N1SA-JHN-3-36-36', 11.48, 3000],
])(
  'gives %s the same %d seconds as stream and as file',
  async (passage, seconds, bytesPerSecond) => {
    const list = (await bytes(`/hlx/api/playlists/${passage}/item-hls`)).toString()
    const lengths = [...list.matchAll(/#EXTINF:([\d.]+)/g)].map(([, length]) => Number(length))
    const segments = await Promise.all((list.match(/^http.*/gm) ?? []).map(bytes))
    const file = await bytes(`/society/api/playlists/${passage}/item-mp3`)

    expect(lengths.reduce((a, b) => a + b)).toBeCloseTo(seconds)
    expect(file.length / bytesPerSecond).toBeCloseTo(seconds, 0)
    const frames = segments.map(framesOf)
    expect(frames.every((audio) => audio[0] === 0xff)).toBe(true)
    expect(Buffer.concat(frames).equals(file)).toBe(true)
  },
)

it.each([
  ['/media/stream/ENGJXRN2SA/JHN/3.m3u8', 403],
  ['/media/film/6101.mp4', 403],
  ['/media/bible/filesets/ENGJXRP2DV/MRK-1-1-15.mp4', 403],
  ['/media/segment/ENGJXRN2SA/JHN/3/1.ts?at=0', 200],
  ['/media/segment/ENGJXRN2SA/JHN/3/37.ts?at=0', 404],
  ['/media/audio/ENGJXRN_ET/JHN/3.mp3', 404],
  ['/media/picture/art.png', 200],
  ['/media/picture/..%2Fcountries.json', 404],
])('responds to %s without a key with %i', async (path, expected) => {
  expect(await status(`GET ${path}`, { headers: { key: '' } })).toBe(expected)
})

it.each(['ENGJXRN_ET-JHN-3-16-18', 'ENGJXRN2SA-JHN-3-40-41', 'ENGJXRN2SA-JHN-3-0-0', 'nonsense'])(
  'has no stream of %s',
  async (passage) => {
    expect(await status(`GET /hlx/api/playlists/${passage}/item-hls`)).toBe(404)
  },
)

it('serves every image that a response links to', async () => {
  const responses = await Promise.all(
    [
      '/hlx/api/bibles/ENGJXR/copyright',
      '/hlx/api/bibles/filesets/ENGJXRP2DV',
      '/hlx/api/arclight/jesus-film/chapters?iso=eng&arclight_id=529',
      '/society/api/collections?language_code=en',
      '/society/api/collections/11/expanded',
    ].map((path) => json(`GET ${path}`)),
  )
  const pictures = new Set(JSON.stringify(responses).match(/\/media\/picture\/[^"]+/g))
  expect(pictures.size).toBeGreaterThan(5)
  for (const path of pictures) expect([path, await status(`GET ${path}`)]).toEqual([path, 200])
})

it('marks up a footnote and a verse that runs over two paragraphs', async () => {
  const markup = (await bytes('/media/text/ENGJXR/JHN/3.html')).toString()
  expect(markup).toMatch(/href="#footnote-1".*<span class="footnote" id="footnote-1">/s)
  expect(markup.match(/class="v JHN3_17"/g)).toHaveLength(2)
})
