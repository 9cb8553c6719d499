interface Creation<Result> {
  /** What is sent. The same again is taken for another attempt. */
  content: unknown
  /** The ids of the records that the device has already. */
  knownIds?: string[]
  send: () => Promise<Result>
  /** Fetches the record that a failed attempt has created, if there is one. */
  find: (isNew: (record: { id: number }) => boolean) => Promise<Result | undefined>
}

/** What the device knew before the first failed attempt, by what it sent. */
const failures = new Map<string, string[]>()

/**
 * Sends a create. A failed one may have been stored, with only its response lost, so the next attempt
 * looks for the record first.
 */
export async function createOnce<Result>({ content, knownIds = [], send, find }: Creation<Result>) {
  const key = JSON.stringify(content)
  const known = failures.get(key)
  try {
    const stored = known && (await find(({ id }) => !known.includes(String(id))))
    const result = stored ?? (await send())
    failures.delete(key)
    return result
  } catch (error) {
    failures.set(key, known ?? knownIds)
    throw error
  }
}
