import type { CopyrightNotice } from '@/core/records/copyright'
import { uniqueBy } from '@/core/utils/uniqueBy'

// Marks count too: they are the vowels of Indic scripts and Thai.
const INSIGNIFICANT = /Text: |Audio: |[^\p{L}\p{M}\p{N}]/gu

/** Keeps the first of the notices that say the same for the same organisations. */
export const unifyArray = <Notice extends CopyrightNotice>(notices: readonly Notice[]) =>
  uniqueBy(notices, ({ copyright, organizations }) => {
    const words = copyright.normalize().replace(INSIGNIFICANT, '')
    return `${words}_${organizations.map(({ id }) => id).join()}`
  })
