import type { FileSetTypes } from '@/core/appTypes'

export interface Organization {
  id: number
  /** Names the file of a downloaded logo. */
  slug: string
  phone?: string | null
  urlWebsite?: string | null
  logos: { url: string }[]
  translations: { name: string }[]
}

export interface CopyrightNotice {
  copyright: string
  copyrightDate?: string | null
  organizations: Organization[]
}

/** What the platform says about the rights to one fileset. */
export interface WireCopyright {
  id: string
  type: FileSetTypes
  size: string
  copyright?: CopyrightNotice | null
}

export interface Copyright extends Omit<WireCopyright, 'copyright'>, CopyrightNotice {}
