/*
 * Defines the countries' state, which starts with an empty list and a total of 0, and a reducer
 * built without any handler tables.
 */
import { createState, type LoadState } from '@/core/loadState'
import type { Country } from '@/core/records/place'
import { processReducers } from '@/core/reducerUtils'

export interface CountriesState {
  /** Sorted by name. */
  countries: Country[]
  /** The platform's total. */
  countriesCount: number
  state: LoadState
}

export const initialState: CountriesState = createState({ countries: [], countriesCount: 0 })

export const countriesReducer = processReducers(initialState, [])
