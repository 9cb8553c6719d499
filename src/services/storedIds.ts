import type { AnnotationId } from '@/core/records/annotation'
import { checkTempId } from '@/core/temporaryIds'

// Kept after the response, since an open screen may still hold the temporary id.
const storedIds = new Map<AnnotationId, Promise<AnnotationId | undefined>>()

export function expectStoredId(tempId: AnnotationId, response: Promise<AnnotationId | undefined>) {
  storedIds.set(tempId, response)
}

/** The server id of a record, once the create has returned; undefined if it was never stored. */
export const whenStored = async (id: AnnotationId) => (checkTempId(id) ? storedIds.get(id) : id)
