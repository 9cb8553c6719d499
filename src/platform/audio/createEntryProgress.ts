import type { Progress } from './types'

/** If the system leaves an entry within this many seconds of its end, it has played it to the end. */
const NEAR_END = 2

/** How far the system has played the present entry of its queue. */
export function createEntryProgress() {
  let start = 0
  let last: Progress = { position: 0, duration: 0 }
  /** What the system says. On iOS it may say so only once it has gone on, so the position counts, too. */
  let isReportedAsEnded = false

  const isNearEnd = () => last.duration > 0 && last.duration - last.position < NEAR_END

  return {
    /** Call this for each new entry. */
    begin(position = 0) {
      start = position
      last = { position, duration: 0 }
      isReportedAsEnded = false
    },
    note(position: number, duration: number) {
      last = { position, duration: duration || last.duration }
      isReportedAsEnded = false
    },
    noteEnd: () => void (isReportedAsEnded = true),

    getPosition: () => last.position,
    hasEnded: () => isReportedAsEnded || isNearEnd(),
    /** The recording is shorter than it says, or the connection was lost. False if another attempt got no further. */
    hasEndedEarly: () => isReportedAsEnded && !isNearEnd() && last.position - start > NEAR_END,
  }
}
