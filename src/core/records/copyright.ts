import type { FileSetTypes } from '@/core/appTypes'
import {
  key,
  label,
  listOrEmpty,
  nullish,
  number,
  openEnum,
  record,
  text,
  type Infer,
} from './lenient'

const organizationSchema = record({
  id: number,
  /** Names the file of a downloaded logo. */
  slug: label,
  phone: nullish(text),
  urlWebsite: nullish(text),
  logos: listOrEmpty(record({ url: key })),
  translations: listOrEmpty(record({ name: text })),
})
export type Organization = Infer<typeof organizationSchema>

const copyrightNoticeSchema = record({
  copyright: label,
  copyrightDate: nullish(text),
  organizations: listOrEmpty(organizationSchema),
})
export type CopyrightNotice = Infer<typeof copyrightNoticeSchema>

/** What the platform says about the rights to one fileset. */
export const copyrightSchema = record({
  id: label,
  type: openEnum<FileSetTypes>(),
  size: label,
  copyright: nullish(copyrightNoticeSchema),
})
export type WireCopyright = Infer<typeof copyrightSchema>

export interface Copyright extends Omit<WireCopyright, 'copyright'>, CopyrightNotice {}
