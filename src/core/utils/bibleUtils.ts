import { languageDefaultBibles, verifiedBibleVersions } from '../bibleLists'

/** The chapter identifier ("ENGKJV-MAT-5"), once all three parts are known. */
export const buildFullChapterId = (
  bibleId?: string | null,
  bookId?: string | null,
  chapter?: number | string | null,
) => (bibleId && bookId && chapter ? `${bibleId}-${bookId}-${chapter}` : undefined)

/** Whether a Bible may be offered: of the English ones, only the society's own choice. */
export const getEnglishBibleRestriction = (languageCode: string | undefined, bibleId: string) =>
  languageCode !== 'eng' || (languageDefaultBibles.eng ?? []).includes(bibleId)

export const isBibleApproved = (nameOrCode: string | undefined) =>
  verifiedBibleVersions.some(({ name, code }) => name === nameOrCode || code === nameOrCode)
