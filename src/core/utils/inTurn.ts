const pending = new Set<{ path: string; ended: Promise<unknown> }>()

/**
 * Runs `work` after all earlier work on the same file or record, or on a folder that contains it or lies
 * in it. Otherwise one write could overwrite another, or recreate a deleted folder.
 */
export function inTurn<Result>(path: string, work: () => Promise<Result>) {
  const earlier = [...pending].filter(
    (other) => other.path.startsWith(path) || path.startsWith(other.path),
  )
  const result = Promise.all(earlier.map(({ ended }) => ended)).then(work)
  const leave = () => pending.delete(turn)
  const turn: { path: string; ended: Promise<unknown> } = { path, ended: result.then(leave, leave) }
  pending.add(turn)
  return result
}
