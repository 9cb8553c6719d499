import type { AnnotationId } from '@/core/records/annotation'
import { checkTempId } from '@/core/temporaryIds'

// Kept after the answer, since an open screen may still hold the temporary id.
const storedIds = new Map<AnnotationId, Promise<AnnotationId | undefined>>()

export function expectStoredId(tempId: AnnotationId, answer: Promise<AnnotationId | undefined>) {
  storedIds.set(tempId, answer)
}

/** The id under which the service knows a record, once it has told; nothing if it never stored it. */
export const whenStored = async (id: AnnotationId) => (checkTempId(id) ? storedIds.get(id) : id)
