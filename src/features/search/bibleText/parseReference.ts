const REFERENCE = /^(.{3,}?)\s(\d+):?(\d+)?$/

/** "1 John 3:16" → its book, chapter and verse as they were typed; nothing for other texts. */
export function parseReference(query: string) {
  const [, book, chapter, verse] = REFERENCE.exec(query) ?? []
  return book && chapter ? { book, chapter, verse } : undefined
}
