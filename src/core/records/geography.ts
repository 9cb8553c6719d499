import * as v from 'valibot'

import type { LoadState } from '@/core/loadState'
import {
  key,
  label,
  list,
  nullish,
  number,
  optional,
  or,
  record,
  text,
  type Infer,
} from './lenient'

export const languageSchema = record({
  id: number,
  glottoId: nullish(text),
  /** Three-letter code; it names the language's Bibles. */
  iso: key,
  name: label,
  /** The language's name for itself. */
  autonym: nullish(text),
  /** A count, or the Bibles themselves when the request asked to include them. */
  bibles: or(v.union([number, list(record({ id: key }))]), 0),
  filesets: or(number, 0),
  jesusFilmId: nullish(number),
  /** The language's names in other languages, nested to any depth. */
  translations: optional(v.record(text, v.unknown())),
})
export type WireLanguage = Infer<typeof languageSchema>

export interface Language extends WireLanguage {
  state: LoadState
}

export const countrySchema = record({
  name: key,
  continentCode: label,
  /** `isoA2` selects the country's flag and languages; a few territories have none. */
  codes: or(record({ fips: nullish(text), isoA2: nullish(text), isoA3: nullish(text) }), {}),
})
export type WireCountry = Infer<typeof countrySchema>

export interface Country extends WireCountry {
  /** The country's name. */
  id: string
  state: LoadState
}
