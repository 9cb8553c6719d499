// The spoken chapters are all MPEG-2 layer III at 22,050 Hz.
const SAMPLE_RATE = 22_050
const SAMPLES_PER_FRAME = 576
const KILOBITS = [0, 8, 16, 24, 32, 40, 48, 56, 64, 80, 96, 112, 128, 144, 160]

const ID3_HEADER_BYTES = 10

function frameOffsets(file: Buffer) {
  const tagBytes = [...file.subarray(6, ID3_HEADER_BYTES)].reduce((size, n) => size * 128 + n, 0)
  const offsets: number[] = []
  let offset = ID3_HEADER_BYTES + tagBytes
  while (offset < file.length) {
    const flags = file.readUInt8(offset + 2)
    const kilobits = KILOBITS[flags >> 4]
    if (file[offset] !== 0xff || !kilobits) throw new Error(`No mp3 frame at byte ${offset}`)
    offsets.push(offset)
    offset += Math.floor((SAMPLES_PER_FRAME * kilobits * 125) / SAMPLE_RATE) + ((flags >> 1) & 1)
  }
  // The first frame holds no sound but the length of the whole file, which is wrong for any part.
  return offsets.slice(1)
}

/** Cuts a spoken chapter between frames, at the given seconds. */
export function splitMp3(file: Buffer, seconds: number[]) {
  const offsets = frameOffsets(file)
  const cuts = [0, ...seconds].map(
    (second) => offsets[Math.round((second * SAMPLE_RATE) / SAMPLES_PER_FRAME)],
  )
  return cuts.map((cut, n) => file.subarray(cut, cuts[n + 1]))
}
