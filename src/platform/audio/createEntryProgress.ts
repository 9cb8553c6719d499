import type { Progress } from './types'

/** If the system leaves an entry within this many seconds of its end, it has played it to the end. */
const NEAR_END = 2

/** How far the system has played the present entry of its queue. */
export function createEntryProgress() {
  let start = 0
  let last: Progress = { position: 0, duration: 0 }
  /**
   * The position at which the system reported the end. An iPhone may report it only after it has gone on to the next
   * entry, so `isNearEnd` counts too.
   */
  let reportedEnd = -Infinity

  const isNearEnd = () => last.duration > 0 && last.duration - last.position < NEAR_END
  // One more update may come between the report and the next entry.
  const isReportedAsEnded = () => last.position - reportedEnd < NEAR_END

  return {
    /** Call this for each new entry. */
    begin(position = 0) {
      start = position
      last = { position, duration: 0 }
      reportedEnd = -Infinity
    },
    note(position: number, duration: number) {
      last = { position, duration: duration || last.duration }
    },
    noteEnd: () => void (reportedEnd = last.position),

    getPosition: () => last.position,
    hasEnded: () => isReportedAsEnded() || isNearEnd(),
    /**
     * Whether it ended long before its stated duration: the recording is shorter than it says, or the connection was
     * lost. False after a second attempt that got no further.
     */
    hasEndedEarly: () => isReportedAsEnded() && !isNearEnd() && last.position - start > NEAR_END,
  }
}
