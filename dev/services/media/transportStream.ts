// Chromium's own HLS player rejects bare mp3 segments, but plays the same frames in this container
// (ISO/IEC 13818-1).

const PAYLOAD_BYTES = 184
const TICKS_PER_SECOND = 90_000
const AUDIO_PID = 0x100

/** The fixed tables, checksums included: one programme, whose one stream is MPEG audio. */
const TABLES = [
  { pid: 0, section: '0000b00d0001c100000001f0002ab104b2' },
  { pid: 0x1000, section: '0002b0120001c10000e100f00003e100f000d786445c' },
].map(({ pid, section }) => {
  const payload = Buffer.alloc(PAYLOAD_BYTES, 0xff)
  payload.write(section, 'hex')
  return packet(pid, 0, payload)
})

/** The `index`th packet of a unit. What the payload leaves free goes to the adaptation field. */
function packet(pid: number, index: number, payload: Buffer, adaptation = Buffer.of(0)) {
  const field = Buffer.alloc(PAYLOAD_BYTES - payload.length, 0xff)
  field.set([field.length - 1, ...adaptation].slice(0, field.length))
  const header = Buffer.of(
    0x47,
    (index === 0 ? 0x40 : 0) | (pid >> 8),
    pid & 0xff,
    (field.length > 0 ? 0x30 : 0x10) | (index % 16),
  )
  return Buffer.concat([header, field, payload])
}

function audioUnit(frames: Buffer, ticks: number) {
  const header = Buffer.from('000001c000008080052100010001', 'hex')
  header.writeUInt16BE(frames.length + 8, 4)
  header.writeUInt8(0x21 | ((ticks >>> 30) << 1), 9)
  header.writeUInt16BE((((ticks >>> 15) & 0x7fff) << 1) | 1, 10)
  header.writeUInt16BE(((ticks & 0x7fff) << 1) | 1, 12)
  return Buffer.concat([header, frames])
}

function clockReference(ticks: number) {
  const field = Buffer.from('50000000007e00', 'hex')
  field.writeUInt32BE(ticks >>> 1, 1)
  return field
}

/** An HLS segment of whole mp3 frames (under 64 KB) that begins at the given second. */
export function transportStream(frames: Buffer, second: number) {
  const ticks = Math.round(second * TICKS_PER_SECOND)
  const unit = audioUnit(frames, ticks)
  const clock = clockReference(ticks)
  const firstBytes = PAYLOAD_BYTES - 1 - clock.length
  const packets = [packet(AUDIO_PID, 0, unit.subarray(0, firstBytes), clock)]
  for (let offset = firstBytes; offset < unit.length; offset += PAYLOAD_BYTES) {
    packets.push(packet(AUDIO_PID, packets.length, unit.subarray(offset, offset + PAYLOAD_BYTES)))
  }
  return Buffer.concat([...TABLES, ...packets])
}
