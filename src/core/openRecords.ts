type Kind = 'plan' | 'playlist'

/** The plans and playlists open on a screen. A reloaded list that lacks them must not drop them. */
const held = new Set<{ kind: Kind; id: string }>()

export const isOpen = (kind: Kind, id: string) =>
  [...held].some((record) => record.kind === kind && record.id === id)

/** Marks a record as open until the returned function is called. Several screens may hold it. */
export function holdOpen(kind: Kind, id: string) {
  const record = { kind, id }
  held.add(record)
  return () => void held.delete(record)
}
