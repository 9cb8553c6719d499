import type { AnnotationKind } from '@/core/records/annotation'
import {
  getBibleLocationDescription,
  type PassageFields,
} from '@/core/utils/getBibleLocationDescription'
import { translateText } from '@/i18n/translate'

/**
 * "Bookmarks • John 3:16": the title of a dialog about a failed write or load. The user may have gone
 * on to another screen by then.
 */
export const getAnnotationTitle = (kind: AnnotationKind, passage: PassageFields) =>
  `${translateText(kind)} • ${getBibleLocationDescription(passage)}`
