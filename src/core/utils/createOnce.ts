interface Creation<Result> {
  /** What is sent. The same again is taken for another attempt. */
  content: unknown
  /** The ids of the records that the user sees already. None of them is what this attempt asks for. */
  knownIds?: string[]
  send: () => Promise<Result>
  /** Fetches the record that a failed attempt has created, if there is one. */
  find: (isNew: (record: { id: number }) => boolean) => Promise<Result | undefined>
}

/** What was sent without success. */
const failures = new Set<string>()

/**
 * Sends a create. A failed one may have been stored, with only its response lost, so the next attempt
 * looks for the record first.
 */
export async function createOnce<Result>({ content, knownIds = [], send, find }: Creation<Result>) {
  const key = JSON.stringify(content)
  const isNew = ({ id }: { id: number }) => !knownIds.includes(String(id))
  try {
    const stored = failures.has(key) ? await find(isNew) : undefined
    const result = stored ?? (await send())
    failures.delete(key)
    return result
  } catch (error) {
    failures.add(key)
    throw error
  }
}
