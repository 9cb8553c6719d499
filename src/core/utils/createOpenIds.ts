/** Tracks which records mounted screens show. Several screens may hold the same one. */
export function createOpenIds() {
  const ids: string[] = []
  return {
    get: () => [...ids],
    /** Marks the record as open until the returned function is called. */
    hold(id: string) {
      ids.push(id)
      return () => void ids.splice(ids.indexOf(id), 1)
    },
  }
}
