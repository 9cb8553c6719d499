import type { LoadState } from '@/core/loadState'

export interface WireLanguage {
  id: number
  glottoId?: string | null
  /** Three-letter code; it names the language's Bibles. */
  iso: string
  name: string
  /** The language's name for itself. */
  autonym?: string | null
  /** A count, or the Bibles themselves when the request asked to include them. */
  bibles: number | { id: string }[]
  filesets: number
  jesusFilmId?: number | null
  /** The language's names in other languages, nested to any depth. */
  translations?: Record<string, unknown>
}

export interface Language extends WireLanguage {
  state: LoadState
}

export interface WireCountry {
  name: string
  continentCode: string
  /** `isoA2` selects the country's flag and languages; a few territories have none. */
  codes: { fips?: string | null; isoA2?: string | null; isoA3?: string | null }
}

export interface Country extends WireCountry {
  /** The country's name. */
  id: string
  state: LoadState
}
