type Kind = 'plan' | 'playlist'

/** What the mounted screens show, which a list's first page must not drop. */
const held = new Set<{ kind: Kind; id: string }>()

export const isOpen = (kind: Kind, id: string) =>
  [...held].some((record) => record.kind === kind && record.id === id)

/** Marks a record as open until the returned function is called. Several screens may hold it. */
export function holdOpen(kind: Kind, id: string) {
  const record = { kind, id }
  held.add(record)
  return () => void held.delete(record)
}
