interface Creation<Result> {
  /** What is sent, and by whom. Sending the same content again counts as another attempt. */
  content: unknown
  /** The ids of the records that the device has already. */
  knownIds?: string[]
  send: () => Promise<Result>
  /** Fetches the record that a failed attempt has created, if there is one. */
  find: (isNew: (record: { id: number }) => boolean) => Promise<Result | undefined>
}

/**
 * The contents that were sent without success so far, with the ids that were known before. A reload may have
 * brought the created record since, and a deletion that waits may have removed an older one from the device's list.
 */
const unconfirmed = new Map<string, Set<string>>()

/** The requests that are still running, by their content. */
const attempts = new Map<string, Promise<unknown>>()

async function attempt<Result>(key: string, { knownIds = [], send, find }: Creation<Result>) {
  const earlierIds = unconfirmed.get(key)
  const oldIds = earlierIds ?? new Set(knownIds)
  const isNew = ({ id }: { id: number }) => !oldIds.has(String(id))
  unconfirmed.set(key, oldIds)
  try {
    const stored = earlierIds && (await find(isNew))
    const result = stored ?? (await send())
    unconfirmed.delete(key)
    // What this attempt has created is not what another one has lost.
    const created = [result as { id: number }].flat()
    for (const ids of unconfirmed.values()) for (const { id } of created) ids.add(String(id))
    return result
  } finally {
    attempts.delete(key)
  }
}

/**
 * Sends a request that creates a record, and makes sure that repeating it creates no second one:
 *
 * - After a failure the record may exist, with only the response lost. So the next attempt looks for it
 *   first.
 * - While a request is still running, the same content waits for its result. The user may have left a
 *   slow form and filled it in again.
 */
export function createOnce<Result>(creation: Creation<Result>) {
  const key = JSON.stringify(creation.content)
  const current = attempts.get(key) as Promise<Result> | undefined
  const result = current ?? attempt(key, creation)
  attempts.set(key, result)
  return result
}
