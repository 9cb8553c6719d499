/*
 * Stores the platform's countries and the state of their load. A success replaces the list,
 * sorted, together with the total; a failure touches the load state alone, so countries loaded
 * earlier remain.
 */
import type { Failure } from '@/core/failure'
import {
  createState,
  failLoad,
  finishLoad,
  startLoad,
  type LoadState,
  type PageMeta,
} from '@/core/loadState'
import type { Country, WireCountry } from '@/core/records/geography'
import { createReducer, processReducers } from '@/core/reducerUtils'

declare module '@/core/actions' {
  interface ActionPayloads {
    COUNTRIES_START: undefined
    COUNTRIES_SUCCESS: { countries: WireCountry[]; meta: { pagination: PageMeta } }
    COUNTRIES_FAILED: { error: Failure }
  }
}

export interface CountriesState {
  /** Sorted by name. */
  countries: Country[]
  /** The platform's total. */
  countriesCount: number
  state: LoadState
}

export const initialState: CountriesState = createState({ countries: [], countriesCount: 0 })

/**
 * The name serves as the id, so sorting by id sorts by name.
 */
const initialCountryState = (country: WireCountry): Country =>
  createState({ ...country, id: country.name })

/**
 * Gives -1, 0 or 1 by plain string comparison, not by locale: "Zambia" comes before "Åland".
 */
const byId = (a: Country, b: Country) => Number(a.id > b.id) - Number(a.id < b.id)

export const countriesReducer = processReducers(initialState, [
  createReducer<CountriesState>({
    COUNTRIES_START: ({ state }) => startLoad(state),
    COUNTRIES_SUCCESS(slice, { countries, meta }) {
      // `map` makes a new array, so the sort does not reorder the action's payload.
      slice.countries = countries.map(initialCountryState).sort(byId)
      // Without a total the number of countries received is used. A total of 0 is kept as sent.
      slice.countriesCount = meta.pagination.total ?? countries.length
      finishLoad(slice.state)
    },
    COUNTRIES_FAILED: ({ state }, { error }) => failLoad(state, error),
  }),
])
